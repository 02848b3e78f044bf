/*
 * Collects the pictures that are rendered to PNG files, as SVG strings keyed by address. The
 * illustrations are taken over as they are, tab and menu icons are generated from two small
 * tables, and the rest is written out one by one. Where two entries had the same address, the
 * later one would win. The folder in an address, such as "sound-recording", has to exist under
 * public/static, since writing a file does not create it.
 */
import { box, colors, disc, drawing, symbol } from './drawing'
import { illustrations } from './illustrations'

/**
 * The symbol fills the square from edge to edge. Its scale is the size over 256, so 96 gives
 * 0.375.
 */
const icon = (shape: string, color: string, size = 60) =>
  drawing(size, size, symbol(shape, size / 2, size / 2, size, color))

/**
 * Each tab yields two pictures of 81 by 81, one for the chosen state and one for the other: index
 * gives "images/tarbar_select_index_img" in the accent colour and
 * "images/tarbar_unselect_index_img" in the grey of labels. The keys are therefore part of the
 * files' names.
 */
const tabs = { index: 'house-fill', document: 'folder-fill', project: 'kanban-fill', my: 'user-fill' }

/** Entries of the drop-down menu, which is dark. */
const menu = {
  edit_img: 'pencil-simple',
  operation_record_img: 'clock-counter-clockwise',
  menulist_add: 'plus-circle',
  menulist_delate: 'trash',
  menulist_personinfo: 'address-book',
  chaosong: 'share-fat',
  zhuanchao: 'share-fat',
  jiangcheng: 'medal',
  signature: 'signature',
  invalid_img: 'prohibit',
  redmark_img: 'receipt',
  deduction_img: 'percent',
}

/** The app's pictures by their address below "/static/", without ".png". */
export const pictures: Record<string, string> = {
  ...illustrations,

  ...Object.fromEntries(
    Object.entries(tabs).flatMap(([tab, shape]) => [
      [`images/tarbar_select_${tab}_img`, icon(shape, colors.accent, 81)],
      [`images/tarbar_unselect_${tab}_img`, icon(shape, colors.label, 81)],
    ]),
  ),
  ...Object.fromEntries(Object.entries(menu).map(([name, shape]) => [`images/${name}`, icon(shape, '#fff')])),

  // kinds of file
  'images/excel_img': icon('page-excel', '#01723E', 96),
  'images/word_img': icon('page-word', '#0066B1', 96),
  'images/PPT_img': icon('page-ppt', '#E9573F', 96),
  'images/PDF_img': icon('page-pdf', '#CC4B4C', 96),
  'images/picture_img': icon('page-picture', '#049CFF', 96),
  'images/other_img': icon('page', '#8394A6', 96),
  'images/folder': icon('folder-fill', '#EA9518', 96),
  'images/secret_folder': drawing(
    96,
    96,
    symbol('folder-fill', 48, 48, 96, '#EA9518'),
    symbol('lock-simple-fill', 48, 52, 40, '#fff'),
  ),
  'images/excel_large_icon': icon('page-excel', '#01723E', 240),
  'images/word_large_icon': icon('page-word', '#0066B1', 240),
  'images/PPT_large_icon': icon('page-ppt', '#E9573F', 240),
  'images/PDF_large_icon': icon('page-pdf', '#CC4B4C', 240),

  // within pages
  'images/avatar': drawing(180, 180, disc(90, 90, 90, colors.light), symbol('user-fill', 90, 90, 108, '#fff')),
  'images/closePage': icon('x-bold', colors.grey),
  'images/ssp': drawing(168, 168, disc(84, 84, 84, colors.accent), symbol('camera-fill', 84, 82, 92, '#fff')),
  'images/addimg': drawing(
    210,
    210,
    box(0, 0, 210, 210, colors.faint, 16),
    symbol('camera-plus', 105, 105, 84, colors.grey),
  ),
  'sound-recording/voice': icon('microphone-fill', '#32B99D', 120),
  'sound-recording/play': icon('play-fill', '#32B99D', 120),
  'sound-recording/pause': icon('pause-fill', '#32B99D', 120),
}
