// Builds the icon font and its glyph map from assets/icons. The same glyphs give the same bytes.
import fs from 'node:fs';
import path from 'node:path';
import { SVGPathData } from 'svg-pathdata';
import svg2ttf from 'svg2ttf';
import { SVGIcons2SVGFontStream } from 'svgicons2svgfont';

const FAMILY = 'tl-web-icons';
const FIRST_FREE_CODE = 0xeb00;
const GRID = 1024;

const root = path.resolve(import.meta.dirname, '..');
const iconsDir = path.join(root, 'assets/icons');
const licenceFile = path.join(iconsDir, 'apache-2.0.txt');
const codesFile = path.join(iconsDir, 'codepoints.json');
const fontsDir = path.join(root, 'assets/fonts');

const toJson = (value) => `${JSON.stringify(value, null, 2)}\n`;

/** Stored names keep their code for good; new files get the next free one. */
const readCodes = () => {
  const codes = JSON.parse(fs.readFileSync(codesFile, 'utf8'));
  const files = fs
    .readdirSync(iconsDir)
    .filter((file) => file.endsWith('.svg'))
    .map((file) => path.basename(file, '.svg'))
    .sort();
  const lost = Object.keys(codes).filter((name) => !files.includes(name));
  if (lost.length > 0) throw new Error(`These glyphs have a code point but no picture: ${lost.join(', ')}`);
  let next = Math.max(FIRST_FREE_CODE, ...Object.values(codes).map((code) => code + 1));
  for (const name of files) if (!(name in codes)) codes[name] = next++;
  return codes;
};

const readSvg = (name) => fs.readFileSync(path.join(iconsDir, `${name}.svg`), 'utf8');

/** The outlines of a picture, moved and scaled into the square of the glyph map. */
const readPaths = (name) => {
  const svg = readSvg(name);
  const viewBox = svg
    .match(/viewBox="([^"]+)"/)?.[1]
    .split(' ')
    .map(Number);
  if (!viewBox || viewBox[2] !== viewBox[3]) throw new Error(`${name}.svg needs a square view box`);
  const [x, y, side] = viewBox;
  return [...svg.matchAll(/ d="([^"]+)"/g)].map(([, d]) =>
    new SVGPathData(d)
      .toAbs()
      .translate(-x, -y)
      .scale(GRID / side, GRID / side)
      .round(1)
      .encode(),
  );
};

const toGlyphRecord = ([name, code], index) => {
  const paths = readPaths(name);
  const attrs = paths.map(() => ({}));
  const icon = {
    paths,
    attrs,
    isMulticolor: false,
    isMulticolor2: false,
    colorPermutations: {},
    tags: [`ic ${name.replaceAll('-', ' ')}`],
    grid: 0,
  };
  const properties = { order: index + 1, id: index, name, prevSize: 32, code };
  return { icon, attrs, properties, setIdx: 0, setId: 2, iconIdx: index };
};

const buildFont = async (glyphs) => {
  const stream = new SVGIcons2SVGFontStream({
    fontName: FAMILY,
    fontHeight: GRID,
    normalize: true,
    descent: 0,
    log: () => {},
  });
  let svgFont = '';
  stream.on('data', (data) => {
    svgFont += data;
  });
  const ended = new Promise((resolve, reject) => stream.on('end', resolve).on('error', reject));
  for (const { properties } of glyphs) {
    const picture = path.join(iconsDir, `${properties.name}.svg`);
    const glyph = fs.createReadStream(picture);
    glyph.metadata = { name: properties.name, unicode: [String.fromCodePoint(properties.code)] };
    stream.write(glyph);
  }
  stream.end();
  await ended;
  // Whoever gets the app has to get the licence of its icons, too.
  const copyright = `Most glyphs are Material Design Icons.\n\n${fs.readFileSync(licenceFile, 'utf8')}`;
  // A fixed time stamp: otherwise every build would differ.
  return Buffer.from(svg2ttf(svgFont, { ts: 1, copyright }).buffer);
};

const codes = readCodes();
const icons = Object.entries(codes).map(toGlyphRecord);
fs.mkdirSync(fontsDir, { recursive: true });
fs.writeFileSync(path.join(fontsDir, `${FAMILY}.ttf`), await buildFont(icons));
fs.writeFileSync(
  path.join(fontsDir, `${FAMILY}.json`),
  `${JSON.stringify({ IcoMoonType: 'selection', icons })}\n`,
);
fs.writeFileSync(codesFile, toJson(codes));
console.log(`${icons.length} glyphs`);
