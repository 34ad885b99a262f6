// Draws the app's pictures: `npm run pictures`.
//
// Every file in scripts/pictures/ contains the pictures of one area. Its default export maps a picture's path, as the
// app writes it, to an SVG made with the functions in scripts/pictures/draw/. All pictures are saved as PNG, whatever
// their name says: browsers and phones go by the content, so a path that ends in ".jpg" needs no other encoder.
//
// `npm run pictures -- --sheet FILE.png` also saves an overview of all pictures, so that you can see
// whether they fit together.
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { homedir } from 'node:os'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { parseArgs } from 'node:util'
import { crc32, deflateSync } from 'node:zlib'
import { Resvg } from '@resvg/resvg-js'
import { FONT_FAMILY } from './pictures/draw/shapes.mjs'

const { values: options } = parseArgs({ options: { sheet: { type: 'string' } } })
const root = fileURLToPath(new URL('..', import.meta.url))
const tables = join(root, 'scripts/pictures')
const target = join(root, 'public')

const font = findFont()
const usesText = (svg) => svg.includes('<text')

const pictures = await readTables()
const skipped = []
let written = 0
let bytes = 0
for (const [path, svg] of pictures) {
  if (usesText(svg) && !font) {
    skipped.push(path)
    continue
  }
  const png = path.includes('.appiconset/') ? renderOpaque(svg) : render(svg)
  bytes += png.length
  const file = join(target, path)
  if (existsSync(file) && readFileSync(file).equals(png)) continue
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, png)
  written++
}
console.log(
  `${pictures.size - skipped.length} pictures, ${Math.round(bytes / 1024)} kB; ${written} of them new or changed.`,
)

const orphans = listFiles(join(target, 'static')).filter((path) => !pictures.has(path))
if (orphans.length)
  console.warn(`These pictures are in no table, so this script never draws them:\n  ${orphans.join('\n  ')}`)

if (skipped.length) {
  console.error(
    `"${FONT_FAMILY}" (bold) isn't installed, so ${skipped.length} pictures with Chinese text stay as they were. ` +
      'On Debian and Ubuntu: apt install fonts-noto-cjk',
  )
  process.exitCode = 1
}

if (options.sheet) writeFileSync(options.sheet, render(drawSheet()))

async function readTables() {
  const all = new Map()
  for (const name of readdirSync(tables).filter((name) => name.endsWith('.mjs'))) {
    const { default: table } = await import(new URL(`pictures/${name}`, import.meta.url).href)
    for (const [path, svg] of Object.entries(table)) {
      if (all.has(path)) throw new Error(`${path} is in two tables. The second one is ${name}.`)
      all.set(path, svg)
    }
  }
  return all
}

function render(svg) {
  // Uses a single font file instead of the system's fonts, so that the pictures are the same on every machine.
  return new Resvg(svg, {
    font: { loadSystemFonts: false, fontFiles: font ? [font] : [], defaultFontFamily: FONT_FAMILY },
  })
    .render()
    .asPng()
}

/** Apple's store rejects icons that could be transparent, and the renderer can't write any others. */
function renderOpaque(svg) {
  const { width, height, pixels } = new Resvg(svg).render()
  const rows = Buffer.alloc(height * (1 + width * 3))
  for (let from = 0, to = 0; from < pixels.length; from += 4) {
    if (from % (width * 4) === 0) to++
    to += pixels.copy(rows, to, from, from + 3)
  }
  const chunk = (type, data) => {
    const named = Buffer.concat([Buffer.from(type), data])
    const ends = Buffer.alloc(8)
    ends.writeUInt32BE(data.length)
    ends.writeUInt32BE(crc32(named), 4)
    return Buffer.concat([ends.subarray(0, 4), named, ends.subarray(4)])
  }
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 2, 0, 0, 0])
  header.writeUInt32BE(width)
  header.writeUInt32BE(height, 4)
  const start = Buffer.from('\x89PNG\r\n\x1a\n', 'latin1')
  return Buffer.concat([start, chunk('IHDR', header), chunk('IDAT', deflateSync(rows)), chunk('IEND', Buffer.alloc(0))])
}

function findFont() {
  const folders = [
    '/usr/share/fonts',
    '/usr/local/share/fonts',
    '/Library/Fonts',
    'C:/Windows/Fonts',
    ...['.fonts', '.local/share/fonts', 'Library/Fonts', 'AppData/Local/Microsoft/Windows/Fonts'].map((folder) =>
      join(homedir(), folder),
    ),
  ]
  for (const folder of folders.filter(existsSync)) {
    const found = readdirSync(folder, { recursive: true }).find((file) =>
      /NotoSansCJK(sc)?-Bold\.(ttc|otf)$/.test(file),
    )
    if (found) return join(folder, found)
  }
}

function listFiles(folder) {
  if (!existsSync(folder)) return []
  return readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) =>
      join(entry.parentPath ?? entry.path, entry.name)
        .slice(target.length)
        .replaceAll('\\', '/'),
    )
}

function drawSheet() {
  const columns = 10
  const cell = 150
  const cells = [...pictures.keys()].map((path, index) => {
    const x = (index % columns) * cell
    const y = Math.floor(index / columns) * cell
    const data = readFileSync(join(target, path)).toString('base64')
    // The cells are grey because some pictures are white.
    return `<svg x="${x}" y="${y}" width="${cell}" height="${cell}">
      <rect width="${cell}" height="${cell}" fill="#E3E7ED" stroke="#fff"/><rect y="${cell - 24}" width="${cell}" height="24" fill="#555"/>
      <image x="10" y="6" width="${cell - 20}" height="${cell - 20}" href="data:image/png;base64,${data}"/>
      <text x="4" y="${cell - 4}" font-size="11" fill="#fff">${path.split('/').pop()}</text></svg>`
  })
  const height = Math.ceil(pictures.size / columns) * cell
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${columns * cell}" height="${height}">${cells.join('')}</svg>`
}
