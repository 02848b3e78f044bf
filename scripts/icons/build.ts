/** Draws the icon font and its style sheet from the table of glyphs. */
import { copyFileSync, writeFileSync } from 'node:fs'
import svg2ttf from 'svg2ttf'
import svgpath from 'svgpath'
import { glyphs } from './glyphs'
import { outline } from './shapes'

const em = 512
// a glyph's middle lies as high as that of the Chinese characters beside it
const descent = 64

/**
 * Shapes come in a square of 256 with y pointing down, while a font's y points up from the
 * baseline. With an em of 512 the scale is 2 and -2, so a shape's top at 0 lands on 448, the
 * ascent, and its bottom at 256 on -64, the descent.
 */
const drawn = ([code, shape]: (typeof glyphs)[number]) => {
  const path = svgpath(outline(shape))
    .scale(em / 256, -em / 256)
    .translate(0, em - descent)
  return `<glyph unicode="&#${code};" d="${path}"/>`
}

const font = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="iconfont" horiz-adv-x="${em}">
<font-face font-family="iconfont" units-per-em="${em}" ascent="${em - descent}" descent="${-descent}"/>
<missing-glyph/>${glyphs.map(drawn).join('')}</font></defs></svg>`

// The fixed time stamp lets the same glyphs give the same font file on each run.
writeFileSync(
  'public/static/fonts/iconfont.ttf',
  svg2ttf(font, { ts: 0, copyright: 'Phosphor Icons, MIT License' }).buffer,
)

copyFileSync('node_modules/@phosphor-icons/core/LICENSE', 'public/licenses/phosphor-icons.txt')

/**
 * It also closes the rule, so whoever uses it must have opened the brace.
 */
const glyph = (code: number) => `  --glyph: '\\${code.toString(16)}';\n}\n`

/**
 * Names are parted by single spaces and share one rule: "a b" becomes ".icon-a,", a new line and
 * ".icon-b".
 */
const named = ([code, , names]: (typeof glyphs)[number]) =>
  `\n${names.replace(/\S+/g, '.icon-$&').replaceAll(' ', ',\n')} {\n${glyph(code)}`

// The shared rule sets the first glyph for a class that has none of its own. The named rules are
// just as specific, so they must come after it to win.
writeFileSync(
  'src/components/icons.css',
  `/* Drawn by \`npm run icons\` from scripts/icons/glyphs.ts. */

/* asked for twice where it does not arrive: no browser does so by itself, and there are no other icons */
@font-face {
  font-family: iconfont;
  font-display: block;
  src: url('/static/fonts/iconfont.ttf'), url('/static/fonts/iconfont.ttf?again');
}

[class^='icon-'],
[class*=' icon-'] {
  font-family: iconfont, sans-serif;
  font-style: normal;
  font-weight: normal;
  line-height: 1;
${glyph(glyphs[0][0])}
[class^='icon-']::before,
[class*=' icon-']::before {
  content: var(--glyph);
}

/* none of them is read out */
@supports (content: '' / '') {
  [class^='icon-']::before,
  [class*=' icon-']::before {
    content: var(--glyph) / '';
  }
}
${glyphs.map(named).join('')}`,
)
