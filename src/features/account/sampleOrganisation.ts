const name = '华东绿源化工有限公司'

/** Stands for the user's organisation on the pages about its certification. */
export const organisation = {
  name,
  number: '1002387',
  facts: {
    组织名称: name,
    电话: '0512-66880000',
    地址: '江苏省苏州市工业园区星湖街188号',
    邮编: '-',
    邮箱: 'contact@company.example',
    官网: 'www.company.example',
    简介:
      '公司成立于2006年，专业从事精细化工产品的研发、生产和销售，产品用于医药、涂料和电子材料等行业。' +
      '公司坚持安全第一、预防为主、综合治理的方针，持续改进职业健康、安全和环境管理。',
  },
}
