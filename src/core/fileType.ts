/**
 * Derives a file's icon from its name, decides whether it counts as a picture, and writes its size
 * as text. The word lists in `extensions` are turned once, on loading, into `excIcon`, which leads
 * from an extension to its icon. All lookups by name go through `extension`, which keeps the case
 * as it is, so each caller deals with case itself. Both size formats search `sizes` and differ in
 * where a unit begins and how they round.
 */
const icons = {
  excel: { font: 'icon-excel', color: '#01723e' },
  word: { font: 'icon-word', color: '#0066b1' },
  ppt: { font: 'icon-ppt', color: '#e9573f' },
  pdf: { font: 'icon-pdf', color: '#CC4B4C' },
  png: { font: 'icon-tupian', color: '#049cff' },
  txt: { font: 'icon-txt', color: '#9750cf' },
  exe: { font: 'icon-exe', color: '#5e89c1' },
  zip: { font: 'icon-yasuowenjian', color: '#f6a623' },
  mp3: { font: 'icon-yinpin', color: '#1296db' },
  mp4: { font: 'icon-shipin', color: '#f6aa00' },
  other: { font: 'icon-wenjian', color: '#8394a6' },
  folder: { font: 'icon-wenjianjia', color: '#ea9518' },
}

type Kind = keyof typeof icons
type FileIcon = (typeof icons)[Kind]

/**
 * Extensions are in lower case with single spaces between them, also where a string goes on in the
 * next line. `other` and `folder` have none, hence `Partial`.
 */
const extensions: Partial<Record<Kind, string>> = {
  zip: 'zip',
  pdf: 'pdf',
  word: 'doc docm docx dot dotm dotx',
  excel: 'xla xlam xlc xls xlsb xlsm xlsx xlt xltm xltx xlw',
  ppt: 'pot potm potx ppam pps ppsm ppt pptm pptx sldm',
  png:
    'art bmp cmx cod dib gif ico ief jfif jpe jpeg jpg pbm pgm png pnm pnz ppm ras rf rgb svg svgz tif tiff wbmp ' +
    'xbm xpm xwd',
  txt: 'txt',
  exe: 'exe',
  mp3: 'aac adt adts aif aifc aiff au m3u m4a mid midi mp3 oga ra ram rmi rpm smd smx smz snd spx wav wax wma',
  mp4:
    '3g2 3gp2 3gpp dvr-ms asf asr asx avi flv ivf lsf lsx m1v m2ts m4v mov movie mp2 mp4 mp4v mpa mpe mpeg mpg mpv2 ' +
    'nsc ogg ogv qt ts tts webm wm wmp wmv wmx wtv wvx',
}

const excIcon: Record<string, FileIcon | undefined> = Object.fromEntries(
  Object.entries(extensions).flatMap(([kind, names]) => names.split(' ').map((name) => [name, icons[kind as Kind]])),
)

const imgs = {
  excel: '/static/images/excel_img.png',
  word: '/static/images/word_img.png',
  ppt: '/static/images/PPT_img.png',
  pdf: '/static/images/PDF_img.png',
  png: '/static/images/picture_img.png',
  other: '/static/images/other_img.png',
  excel_large: '/static/images/excel_large_icon.png',
  word_large: '/static/images/word_large_icon.png',
  ppt_large: '/static/images/PPT_large_icon.png',
  pdf_large: '/static/images/PDF_large_icon.png',
  other_large: '/static/images/other_img.png',
  folder: '/static/images/folder.png',
  secretFolder: '/static/images/secret_folder.png',
}

/**
 * Largest first, because `find` takes the first unit that fits.
 */
const sizes = [
  { unit: 'GB', bytes: 1024 ** 3 },
  { unit: 'MB', bytes: 1024 ** 2 },
  { unit: 'KB', bytes: 1024 },
]

/** The text after the last dot; a name that begins with its only dot has no extension. */
const extension = (name = '') => (name.lastIndexOf('.') > 0 ? name.slice(name.lastIndexOf('.') + 1) : '')

/**
 * Needs a character before the dot, so `.pdf` stays whole, while `Plan.final.pdf` loses only its
 * last part.
 */
export const withoutExtension = (name = '') => name.replace(/(.)\.[^.]*$/, '$1')

/** What a file's name and size tell about it. */
export const fileType = {
  icons,
  excIcon,
  imgs,

  /** Whether the app can show the file as a picture. */
  isImg: (name: string) => /^(jpe|jpe?g|peg|gif|png|bmp|pic|svg)$/i.test(extension(name)),

  // The picture check comes first because it also knows `peg` and `pic`, which the lists lack.
  getTypeIcon: (name: string) =>
    fileType.isImg(name) ? icons.png : (excIcon[extension(name).toLowerCase()] ?? icons.other),

  getExt: (name: string) => extension(name).toUpperCase(),

  getSizeStr(size: number) {
    // Written as a negation so that `NaN` and a missing size end here too, along with 0 and
    // negative numbers.
    if (!(size > 0)) return '未知'
    const larger = sizes.find(({ bytes }) => size > bytes)
    return larger ? Math.ceil(size / larger.bytes) + larger.unit : `${size}B`
  },

  getExactSize(size: number) {
    // With `>=` a unit begins at its exact size: 1024 gives `1.00KB`, where `getSizeStr` still
    // writes `1024B`.
    const unit = sizes.find(({ bytes }) => size >= bytes)
    return unit ? (size / unit.bytes).toFixed(2) + unit.unit : `${size}B`
  },
}
