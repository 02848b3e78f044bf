/*
 * Composes the larger pictures, which carry Chinese lettering, from a few repeated pieces such as
 * cards, bars and round signs. The pieces return SVG strings with fixed sizes and offsets, and the
 * table at the end places them by hand and keys them by their address. Order matters throughout:
 * the background goes first, then connecting lines, then the cards that cover the lines' ends. A
 * change to a piece's size therefore moves it against lines and neighbours whose coordinates are
 * written out in the table.
 */
import { box, colors, disc, drawing, line, symbol, text } from './drawing'

/**
 * The colour named text is left out, as its name would clash with the function imported above.
 */
const { accent, light, tint, neutral, faint, grey, red, orange, green, violet } = colors

/**
 * A scene is 690 wide and chooses only its height. Its tinted background is put before the parts,
 * and what reaches over the edge, such as the roads of the map that start at -10, is cut off by
 * the picture's border.
 */
const scene = (height: number, ...parts: string[]) => drawing(690, height, box(0, 0, 690, height, tint, 24), ...parts)
const card = (x: number, y: number, width: number, height: number) => box(x, y, width, height, '#fff', 16)
/**
 * Stands for a line of writing. Being 12 high, it gets a radius of 6 from the box and so round
 * ends.
 */
const bar = (x: number, y: number, width: number, color = faint) => box(x, y, width, 12, color)
/**
 * Draws the track, the filled share over it and the figure to its right. With a width of 160 and
 * 60 percent the filled part is 96 long, and the figure starts 172 after x. The width counts the
 * track alone, so leave room for the figure. At 0 percent the filled box has no width and is not
 * drawn, which leaves the bare track.
 */
const progress = (x: number, y: number, width: number, percent: number, color = accent) =>
  bar(x, y, width) + bar(x, y, (width * percent) / 100, color) + text(`${percent}%`, x + width + 12, y + 13, 20, grey)
/**
 * The symbol shares the disc's middle and grows with it: a radius of 28 gives one of about 32, and
 * 40 gives 46.
 */
const sign = (shape: string, x: number, y: number, color: string, radius = 28) =>
  disc(x, y, radius, color) + symbol(shape, x, y, radius * 1.15, '#fff')

/**
 * Here x and y are the middle of the sign, not a corner. The disc ends at 28 and the label starts
 * at 42, with its baseline 9 lower so that the writing looks centred beside it.
 */
const role = (label: string, x: number, y: number, color: string) =>
  sign('user-fill', x, y, color) + text(label, x + 42, y + 9, 24)

/**
 * Here x and y are the card's upper left corner, and the sign sits at half its height of 84. Three
 * of them are set 103 apart, which leaves gaps of 19. The last starts at 130 and so ends at 650,
 * 40 short of the scene's edge.
 */
const message = (shape: string, color: string, label: string, x: number, y: number) =>
  card(x, y, 520, 84) + sign(shape, x + 50, y + 42, color) + text(label, x + 96, y + 38, 24) + bar(x + 96, y + 52, 300)

/**
 * The card's middle is 95 to the right of x. Cards at 40, 250 and 460 thus hang at 135, 345 and
 * 555, where the branches of the connecting line come down. The track of 92 leaves 66 to the
 * card's edge for the figure.
 */
const task = (label: string, percent: number, x: number, y: number, color: string) =>
  card(x, y, 190, 96) + text(label, x + 20, y + 40, 24) + progress(x + 20, y + 60, 92, percent, color)

/**
 * Steps differ only in x, because the line that joins them runs at a height of 110 through the
 * middle of their discs. The undefined keeps the default colour while the last argument centres
 * the label.
 */
const step = (label: string, shape: string, x: number, color: string) =>
  sign(shape, x, 110, color, 38) + text(label, x, 184, 24, undefined, 'middle')

/**
 * The coloured tag spans 196 to 270 from x, so its label is centred at 233. The amount is anchored
 * at its end, and a longer one grows to the left and stays inside the card. Two cards of 290 at 40
 * and 360 leave 30 between them.
 */
const invoice = (label: string, amount: string, x: number, color: string) =>
  card(x, 50, 290, 200) +
  box(x + 196, 70, 74, 40, color, 8) +
  text(label, x + 233, 98, 24, '#fff', 'middle') +
  bar(x + 24, 84, 130, neutral) +
  bar(x + 24, 122, 200) +
  bar(x + 24, 148, 150) +
  text(amount, x + 266, 224, 34, color, 'end')

/**
 * The share is a length out of the 202 of the track, not a percentage: 90 fills a little under
 * half. Cards at 40 and 400 leave a gap from 290 to 400, and the arrow stands in its middle at
 * 345.
 */
const version = (label: string, date: string, x: number, color: string, share: number) =>
  card(x, 50, 250, 200) +
  text(label, x + 24, 94, 26, color) +
  bar(x + 24, 118, 202) +
  bar(x + 24, 118, share, color) +
  bar(x + 24, 150, 160) +
  bar(x + 24, 182, 190) +
  text(date, x + 24, 230, 20, grey)

/**
 * A phone's page: the white card reaches from 40 to 280 across, and the parts mostly keep to 64 to
 * 256, which leaves 24 on both sides.
 */
const screen = (...parts: string[]) =>
  drawing(320, 400, box(0, 0, 320, 400, tint, 24), card(40, 40, 240, 320), ...parts)
/**
 * The label starts at the left margin and the value ends at the right one, so the two grow towards
 * each other. The rule lies 18 below the baseline; rows are set 46 apart.
 */
const row = (label: string, value: string, y: number) =>
  text(label, 64, y, 22, grey) + text(value, 256, y, 22, undefined, 'end') + line(`M64 ${y + 18}H256`, faint, 2)
/**
 * The radius is half the height of 44, which makes both ends round. Two of 98 at 58 and 164 fit
 * side by side with 8 between them.
 */
const pill = (label: string, x: number, y: number, width: number, color: string) =>
  box(x, y, width, 44, color, 22) + text(label, x + width / 2, y + 30, 22, '#fff', 'middle')

/** Pictures of the help pages, and what stands where a list or a banner is still empty. */
export const illustrations: Record<string, string> = {
  'images/nodata_image': drawing(
    420,
    420,
    disc(210, 210, 170, '#F0F3F8'),
    box(122, 92, 176, 226, '#fff', 18),
    box(146, 124, 60, 60, faint, 12),
    bar(222, 132, 52),
    bar(222, 160, 36),
    bar(146, 210, 128),
    bar(146, 240, 128),
    bar(146, 270, 70),
    disc(286, 292, 50, '#fff'),
    symbol('magnifying-glass-bold', 292, 298, 104, '#B4C0D6'),
  ),

  'images/in_item4_banner': drawing(
    1035,
    375,
    box(0, 0, 1035, 375, accent, 0),
    disc(860, 150, 300, '#3D98F5'),
    disc(860, 150, 190, '#57A6F7'),
    symbol('tavenor', 130, 188, 120, '#fff'),
    text('Tavenor', 216, 212, 76, '#fff'),
    ...['clipboard-text-fill', 'hard-hat-fill', 'leaf-fill', 'factory-fill'].map((shape, i) => {
      // Lays the four tiles out in two columns and two rows: the remainder of i gives the column
      // and its half the row. The last one, 3, lands at 868 and 196. Steps of 144 and 136 around
      // tiles of 120 by 112 leave 24 both ways.
      const [x, y] = [724 + (i % 2) * 144, 60 + (i >> 1) * 136]
      // The colours are matched to the shapes by position, so a new shape needs a colour at the
      // same place.
      return box(x, y, 120, 112, '#fff', 28) + symbol(shape, x + 60, y + 56, 68, [accent, orange, green, violet][i])
    }),
  ),

  'images/affairs_explain_1': scene(
    330,
    line('M250 165H440', light, 6),
    card(40, 85, 210, 160),
    text('总公司', 64, 130, 26, grey),
    role('分派人', 92, 190, accent),
    sign('paper-plane-tilt-fill', 345, 165, accent, 40),
    card(440, 30, 210, 270),
    text('分公司', 464, 75, 26, grey),
    role('负责人', 492, 125, orange),
    role('参与人', 492, 190, green),
    role('验收人', 492, 255, violet),
  ),
  'images/affairs_explain_2': scene(
    350,
    message('paper-plane-tilt-fill', accent, '您有一项新的事务', 40, 30),
    message('clock-fill', orange, '事务将于明天到期', 85, 133),
    message('check-fat-fill', green, '事务已完成，请验收', 130, 236),
  ),
  'images/affairs_explain_3': scene(
    320,
    line('M345 126V170M135 200V184A14 14 0 0 1 149 170H541A14 14 0 0 1 555 184V200M345 170V200', light, 6),
    card(210, 30, 270, 96),
    text('年度检修', 234, 70, 24),
    progress(234, 90, 160, 60),
    task('设备检查', 100, 40, 194, green),
    task('隐患整改', 60, 250, 194, accent),
    task('总结归档', 20, 460, 194, orange),
  ),
  'images/affairs_explain_4': scene(
    300,
    line('M85 110H605', light, 6),
    step('分派', 'paper-plane-tilt-fill', 85, accent),
    step('执行', 'wrench-fill', 215, orange),
    step('验收', 'seal-check-fill', 345, violet),
    step('完成', 'check-fat-fill', 475, green),
    step('统计', 'chart-bar-fill', 605, red),
    line('M605 214V232A20 20 0 0 1 585 252H105A20 20 0 0 1 85 232V214M73 226L85 214L97 226', light, 6),
  ),

  'images/approve_explain_1': scene(
    300,
    line('M85 110H605', light, 6),
    step('申请人', 'paper-plane-tilt-fill', 85, accent),
    step('部门经理', 'user-fill', 258, orange),
    step('财务', 'currency-jpy-bold', 432, violet),
    step('完成', 'check-fat-fill', 605, green),
    text('各级审批人预先设定', 345, 250, 24, grey, 'middle'),
  ),
  'images/approve_explain_2': screen(
    text('发起申请', 64, 88, 28),
    ...['tree-palm-fill', 'airplane-tilt-fill', 'currency-jpy-bold', 'stamp-fill'].map((shape, i) =>
      sign(shape, 112 + (i % 2) * 96, 160 + (i >> 1) * 100, [accent, green, orange, red][i]!, 36),
    ),
  ),
  'images/approve_explain_3': screen(
    text('请假申请', 64, 88, 28),
    row('类型', '年假', 136),
    row('天数', '3', 182),
    row('审批人', '陈经理', 228),
    pill('提交', 64, 292, 192, accent),
  ),
  'images/approve_explain_4': screen(
    text('我的审批', 64, 88, 28),
    ...[orange, orange, green].map(
      (color, i) =>
        box(64, 112 + i * 78, 192, 64, tint, 12) +
        bar(80, 130 + i * 78, 90, neutral) +
        bar(80, 150 + i * 78, 60) +
        disc(230, 144 + i * 78, 12, color),
    ),
  ),
  'images/approve_explain_5': screen(
    text('申请详情', 64, 88, 28),
    row('申请人', '王工', 136),
    row('类型', '年假', 182),
    row('天数', '3', 228),
    pill('不同意', 58, 292, 98, red),
    pill('同意', 164, 292, 98, accent),
  ),

  'images/progressImage1_part1': drawing(
    320,
    400,
    box(0, 0, 320, 400, tint, 24),
    card(40, 40, 240, 320),
    text('现场', 64, 88, 28),
    symbol('hard-hat-fill', 244, 78, 44, orange),
    box(64, 112, 192, 120, tint, 12),
    symbol('camera-fill', 160, 172, 64, light),
    progress(64, 262, 120, 60),
    bar(64, 296, 192),
    bar(64, 324, 120),
  ),
  'images/progressImage1_part2': drawing(
    320,
    400,
    box(0, 0, 320, 400, tint, 24),
    card(40, 40, 240, 320),
    text('管理', 64, 88, 28),
    symbol('chart-bar-fill', 244, 78, 44, violet),
    line('M160 122A52 52 0 1 1 159 122', faint, 16),
    line('M160 122A52 52 0 1 1 129.4 216', accent, 16),
    text('60%', 160, 184, 28, accent, 'middle'),
    progress(64, 262, 120, 100, green),
    progress(64, 292, 120, 60),
    progress(64, 322, 120, 20, orange),
  ),
  'images/progressImage2': scene(
    320,
    line('M290 160H400M345 160V92A12 12 0 0 1 357 80H400M345 160V228A12 12 0 0 0 357 240H400', light, 6),
    card(40, 85, 250, 150),
    text('基础施工', 64, 130, 26),
    bar(64, 152, 160),
    progress(64, 190, 130, 60),
    ...['浇筑地基', '安装支架', '验收复测'].map(
      (label, i) =>
        card(400, 44 + i * 80, 250, 68) +
        symbol(i ? 'circle-bold' : 'check-circle-fill', 436, 78 + i * 80, 38, i ? neutral : green) +
        text(label, 468, 87 + i * 80, 24),
    ),
  ),
  'images/progressImage3': scene(
    340,
    card(30, 30, 630, 280),
    ...['1月', '2月', '3月', '4月'].map(
      (month, i) => text(month, 245 + i * 115, 74, 22, grey, 'middle') + line(`M${187 + i * 115} 94V286`, faint, 2),
    ),
    ...[
      ['设计', 196, 130, accent],
      ['采购', 286, 120, violet],
      ['施工', 362, 190, orange],
      ['验收', 530, 100, green],
    ].map(
      ([label, x, width, color], i) =>
        text(`${label}`, 62, 132 + i * 48, 24) + box(+x, 112 + i * 48, +width, 24, `${color}`, 12),
    ),
  ),

  'images/qorvel_upload_v7_part1': drawing(
    690,
    200,
    box(0, 0, 690, 200, accent, 24),
    disc(570, 100, 86, '#57A6F7'),
    symbol('rocket-launch-fill', 570, 100, 104, '#fff'),
    symbol('tavenor', 92, 102, 84, '#fff'),
    text('Tavenor 7', 152, 119, 54, '#fff'),
  ),
  'images/qorvel_upload_v7_part2': scene(
    300,
    card(40, 40, 290, 220),
    text('采购合同', 64, 86, 26),
    bar(64, 112, 240),
    bar(64, 140, 200),
    bar(64, 168, 150),
    symbol('signature-bold', 100, 222, 60, accent),
    symbol('seal-check-fill', 280, 214, 72, red),
    card(360, 40, 290, 220),
    text('付款计划', 384, 86, 26),
    progress(384, 118, 170, 100, green),
    progress(384, 164, 170, 60),
    progress(384, 210, 170, 0),
  ),
  'images/qorvel_upload_v7_part4': scene(
    320,
    line('M-10 230L260 130L470 340M170 -10L330 340M260 130L700 60', '#fff', 22),
    box(40, 40, 90, 70, '#D3EBDD', 14),
    box(110, 232, 120, 56, '#D2E6FB', 14),
    disc(345, 118, 62, '#BFDDFB'),
    symbol('map-pin-fill', 345, 90, 104, accent),
    card(440, 170, 220, 110),
    sign('check-bold', 486, 225, green),
    text('已签到', 528, 220, 26),
    text('08:56', 528, 252, 22, grey),
  ),
  'images/qorvel_upload_v7_part5': scene(
    300,
    invoice('专票', '¥12,800', 40, '#FF4D4F'),
    invoice('普票', '¥3,600', 360, '#5BC425'),
  ),
  'images/qorvel_upload_v7_part6': scene(
    300,
    version('变更前', '工期 60 天', 40, grey, 90),
    sign('arrow-right-bold', 345, 150, accent, 34),
    version('变更后', '工期 75 天', 400, accent, 150),
  ),
}
