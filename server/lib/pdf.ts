/**
 * Writes a PDF by hand: the text becomes drawing commands, these go into numbered objects, and a
 * table of their places closes the file. Everything written is ASCII, so string lengths serve as
 * byte counts throughout.
 */
const boilerplate = [
  '一、目的',
  '为落实安全生产与环境保护主体责任，规范现场作业，预防事故发生，特制定本文件。',
  '二、适用范围',
  '适用于公司各部门、各车间以及进入厂区作业的外来单位。',
  '三、职责',
  '（1）安全环保部负责本文件的编制、解释和监督执行。',
  '（2）各车间负责人对本区域的执行情况负责，发现问题及时整改。',
  '（3）员工应当遵守操作规程，有权拒绝违章指挥和强令冒险作业。',
  '四、工作要求',
  '（1）作业前进行风险辨识，确认安全措施落实后方可开始。',
  '（2）现场配备的消防、应急和防护器材应当完好、有效。',
  '（3）检查记录应当真实、完整，保存期限不少于三年。',
  '五、附则',
  '本文件自发布之日起施行。',
]

/** A one-page PDF with a title. Its font is not inside: the viewer takes the reader's own Chinese one. */
export function pdf(title: string) {
  // Nothing wraps or breaks to a second page. The 14 lines run from 715 down to 715 - 13 * 26 =
  // 377.
  const page = [text(title, 20, 72, 760), ...boilerplate.map((line, place) => text(line, 11, 72, 715 - place * 26))]
  const stream = page.join('\n')
  // The order gives the numbers: "4 0 R" means the fourth entry, so moving one means changing the
  // references.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F 5 0 R >> >> >>',
    `<< /Length ${stream.length} >>\nstream\n${stream}\nendstream`,
    '<< /Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H /DescendantFonts [6 0 R] >>',
    '<< /Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light /DW 1000 /FontDescriptor 7 0 R' +
      ' /CIDSystemInfo << /Registry (Adobe) /Ordering (GB1) /Supplement 4 >> >>',
    '<< /Type /FontDescriptor /FontName /STSong-Light /Flags 6 /FontBBox [-25 -254 1000 880] /ItalicAngle 0' +
      ' /Ascent 880 /Descent -120 /CapHeight 880 /StemV 93 >>',
  ]
  let file = '%PDF-1.4\n'
  const places = objects.map((object, index) => {
    // Taken before the object is added: the first starts at 9, right after the header line.
    const place = file.length
    file += `${index + 1} 0 obj\n${object}\nendobj\n`
    return String(place).padStart(10, '0') + ' 00000 n \n'
  })
  // Kept apart from `file`, whose length below is then the place where this table starts.
  const index = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`
  return `${file}${index}trailer << /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`
}

/**
 * The encoding wants two bytes a character, high byte first, hence the swap: 一 becomes <4e00>. Hex
 * also spares escaping brackets in a title.
 */
const text = (line: string, size: number, x: number, y: number) =>
  `BT /F ${size} Tf ${x} ${y} Td <${Buffer.from(line, 'utf16le').swap16().toString('hex')}> Tj ET`
