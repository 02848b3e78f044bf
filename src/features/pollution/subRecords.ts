/* The planned parts of a pollution source's records. The columns of a list are the lines of its form. */

/** The servers' records spell the fourth year in two ways. */
const yearly = (fourth = 'fourth') => ({
  first: '第一年许可年排放量限值(t/a)',
  second: '第二年许可年排放量限值(t/a)',
  third: '第三年许可年排放量限值(t/a)',
  [fourth]: '第四年许可年排放量限值(t/a)',
  fifth: '第五年许可年排放量限值(t/a)',
})

const monitoring = (pollutant: string, instrument: string) => ({
  type: pollutant,
  facility: '监测设施',
  isNet: '自动监测是否联网',
  [instrument]: '自动监测仪器名称',
  location: '自动监测设施安装位置',
  require: '自动监测设施是否符合安全，运行，维护等管理要求',
  number: '手工监测采样方法及个数',
  frequency: '手工监测频次',
  method: '手工测定方法',
  other: '其他信息',
})

export const labels = {
  product: {
    type: '行业类别',
    name: '产品名称',
    unit: '计量单位',
    able: '生产能力',
    time: '设计年生产时间',
  },
  productionFacility: {
    jobType: '行业类别',
    mainUnit: '主要生产单元编号',
    mainName: '主要生产单元名称',
    processName: '主要工艺名称',
    productionFacilitiesName: '生产设施名称',
    secret: '是否涉及商业机密',
    ID: '生产设施编号',
    parameterName: '参数名称',
    unit: '计量单位',
    setValue: '设计值',
    otherValue: '其他设施参数信息',
    other: '其他设施信息',
  },
  gasTreatment: {
    jobType: '行业类别',
    name: '对应产污环节名称',
    type: '污染物种类',
    doname: '污染物治理设施名称',
    process: '污染物治理设施工艺',
    can: '是否为可行技术',
    secret: '是否涉及商业机密',
    other: '污染物治理其他信息',
  },
  waterSource: {
    jobType: '行业类别',
    waterType: '废水类别',
    pollutantType: '污染物种类',
    otherInfo: '其他信息',
  },
  waterTreatment: {
    jobType: '行业类别',
    ID: '污染治理设施编号',
    name: '污染治理设施名称',
    process: '污染物治理设施工艺',
    can: '是否为可行技术',
    secret: '是否涉及商业机密',
    otherInfo: '污染治理其他信息',
  },
  unorganised: {
    type: '污染物种类',
    name: '国家或地方污染物排放标准名称',
    limit: '许可排放浓度限值(mg/Nm²)',
    ...yearly('forth'),
    special: '申请特殊时段许可排放量限值',
  },
  waterNorm: {
    type: '污染物种类',
    standard: '国家或地方污染物排放标准限值（mg/L）',
  },
  waterPermit: {
    type: '污染物种类',
    scope: '许可排放浓度限值(mg/Nm3)',
    ...yearly(),
  },
  waterMonitoring: monitoring('污染物种类', 'name'),
  gasPermit: {
    name: '污染物名称',
    concentration: '排放许可浓度限值(mg/Nm3)',
    speed: '许可排放速率限值(kg/h)',
    ...yearly(),
    commitment: '承诺更加严格排放浓度限值',
  },
  gasMonitoring: monitoring('污染名称', 'value'),
} satisfies Record<string, Record<string, string>>

/** What the server has of a source so far: what it can produce. */
export const capacity = {
  ProductName: '产品名称',
  Capacity: '生产能力',
  Unit: '计量单位',
  YearProjectTime: '设计年生产时间',
  FacilityCode: '生产设施编号',
}

export type SubRecord = keyof typeof labels

/** What the user does with a record on a form. */
export type Purpose = 'add' | 'edit' | 'detail'

export interface SampleList {
  heading: string
  /** Stands there as often as `count` says, until the server has rows for a source. */
  row: Record<string, string>
  count: number
  /** The server has no rows for it yet, whatever the source. */
  fixed?: boolean
  /** Its rows have no pages yet. */
  formless?: boolean
}

export const lists = {
  productionFacility: {
    heading: 'MF0012(SCX-01)',
    count: 5,
    row: {
      jobType: '金属表面处理及热处理加工',
      mainUnit: 'SCX-01',
      mainName: '镀锌生产线',
      processName: '酸洗',
      productionFacilitiesName: '酸洗槽',
      secret: '否',
      ID: 'MF0012',
      parameterName: '槽体容积',
      unit: 'm³',
      setValue: '1',
      otherValue: '',
      other: '',
    },
  },
  gasTreatment: {
    heading: 'TA001(SCX-01)',
    count: 6,
    row: {
      jobType: '金属表面处理及热处理加工',
      name: '酸洗',
      type: '氯化氢',
      doname: '酸碱废气喷淋塔',
      process: '碱液喷淋中和',
      can: '是',
      secret: '否',
      other: '',
    },
  },
  waterSource: {
    heading: '生活污水',
    count: 3,
    row: {
      jobType: '金属表面处理及热处理加工',
      waterType: '生活污水',
      pollutantType: '化学需氧量，五日生化需氧量，悬浮物，氨氮，总氮，总磷',
      otherInfo: '经化粪池处理后排入城东污水处理厂',
    },
  },
  waterTreatment: {
    heading: 'TA001(SCX-01)',
    count: 5,
    row: {
      jobType: '金属表面处理及热处理加工',
      ID: 'TW001',
      name: '含铬废水处理设施',
      process: '化学还原，絮凝沉淀',
      can: '是',
      secret: '否',
      otherInfo: '',
    },
    formless: true,
  },
  unorganised: {
    heading: '厂界',
    count: 6,
    row: {
      type: 'A',
      name: '2020-01-01',
      limit: '1',
      first: '某地区管理委员会',
      second: '某地区生态环境局',
      third: '第三年',
      forth: '第四年',
      fifth: '第五年',
      special: '特殊',
    },
    fixed: true,
  },
} satisfies { [Name in SubRecord]?: SampleList }
