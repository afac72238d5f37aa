// Collects the shapes of the icons that the picture registries name, and writes them as one path each.
// Run it after naming a new icon: node scripts/draw-icons.mjs
import {existsSync, readFileSync, readdirSync, writeFileSync} from 'node:fs';

const images = new URL('../src/ui/images/', import.meta.url);
const icons = new URL('../node_modules/@tabler/icons/icons/', import.meta.url);

/** Shapes that the icon set lacks, on the same field of 24 x 24. */
const OWN = {
  'dot-filled': 'M12 4a8 8 0 1 0 .01 0z',
  'sort-up-filled': 'M12 0L24 24H0z',
  'sort-down-filled': 'M0 0H24L12 24z',
  'robot-head':
    'M12 3v3M7 6h10a2 2 0 0 1 2 2v9a3 3 0 0 1-3 3H8a3 3 0 0 1-3-3V8a2 2 0 0 1 2-2zM9 11v.01M15 11v.01M9 16h6',
  'robot-head-filled':
    'M12 2a1 1 0 0 1 1 1v2h4a3 3 0 0 1 3 3v9a4 4 0 0 1-4 4H8a4 4 0 0 1-4-4V8a3 3 0 0 1 3-3h4V3a1 1 0 0 1 1-1zM9 10a1.25 1.25 0 1 0 .01 0zM15 10a1.25 1.25 0 1 0 .01 0zM9 15a1 1 0 0 0 0 2h6a1 1 0 0 0 0-2z',
  'wallet-filled':
    'M6 3a3 3 0 0 0-3 3v12a3 3 0 0 0 3 3h12a2 2 0 0 0 2-2v-2h-4a3 3 0 0 1 0-6h4V9a2 2 0 0 0-1-1.73V5a2 2 0 0 0-2-2zM6 5h11v2H6a1 1 0 0 1 0-2zM16 12.5a1.5 1.5 0 0 0 0 3h5v-3z',
  'laurel-crown': 'M4 20c2 1 5 1 8 1s6 0 8-1M5 17L3 7l5 4 4-7 4 7 5-4-2 10z',
  'empty-list': 'M5 9l2-5h10l2 5M4 9h5l1.5 3h3L15 9h5v9a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2z',
  crossing: 'M3 12h18M4 19C10 18 13 6 20 5M4 5c6 1 9 13 16 14',
  'crossing-up': 'M3 13h18M5 20L18 6M12 6h6v6',
  'crossing-down': 'M3 11h18M5 4l13 14M12 18h6v-6',
  'channel-enter': 'M3 5h18M3 15h18M12 22V10M8 13l4-4 4 4',
  'channel-exit': 'M3 9h18M3 19h18M12 14V2M8 6l4-4 4 4',
  'channel-inside': 'M3 5h18M3 19h18M6 13l3-2 3 3 3-4 3 2',
  'channel-outside': 'M3 12h18M3 20h18M6 7l3-3 3 2 3-3 3 2',
  'percent-up': 'M3 20L14 9M8 9h6v6M17 4.5v.01M21 9.5v.01M21 4l-4 6',
  'percent-down': 'M3 4l11 11M8 15h6V9M17 14.5v.01M21 19.5v.01M21 14l-4 6',
};

/**
 * The ending picks the folder and is cut off, being 7 characters long: "bolt-filled" gives
 * filled/bolt.svg, while "robot" gives outline/robot.svg.
 */
const svgOf = (name) => {
  const filled = name.endsWith('-filled');
  return new URL(filled ? `filled/${name.slice(0, -7)}.svg` : `outline/${name}.svg`, icons);
};

/** A path's first "m" counts from the origin, which it no longer is once paths are joined. */
const fromOrigin = (path) =>
  path
    .trim()
    .replace(/^m\s*(-?[\d.]+)[\s,]*(-?[\d.]+)\s*(?=([-\d.])?)/, (_, x, y, more) => `M${x} ${y}${more ? 'l' : ''}`);

/**
 * Joins the paths of an icon file into one, without the invisible frame that has neither stroke
 * nor fill. Each path is made to start from the origin before joining: "m12 3 4 4" becomes "M12
 * 3l4 4". Then the text is shortened: numbers with three or more decimals are rounded to two, so
 * 12.3456 gives 12.35. White space has to shrink to single spaces first, because the last two
 * steps look for one space only.
 */
const pathOf = (file) =>
  [...readFileSync(file, 'utf8').matchAll(/<path([^>]*)>/g)]
    .filter(([, attributes]) => !/stroke="none"[^>]*fill="none"/.test(attributes))
    .map(([, attributes]) => fromOrigin(/\sd="([^"]*)"/.exec(attributes)[1]))
    .join('')
    .replace(/(\d*\.\d{3,})/g, (number) => String(Number(Number(number).toFixed(2))))
    .replace(/\s+/g, ' ')
    .replace(/ ?([a-zA-Z]) ?/g, '$1')
    .replace(/ -/g, '-');

const named = new Set();
// Takes any quoted text of small letters, digits and hyphens in these registries, so words that
// aren't icons get in too.
for (const file of readdirSync(images).filter((name) => /^(vectorNames|bitmapNames|glyphs)\.tsx?$/.test(name))) {
  for (const [, name] of readFileSync(new URL(file, images), 'utf8').matchAll(/'([a-z0-9-]+)'/g)) named.add(name);
}
const shapes = {};
// Sorting keeps the output's order independent of where a name was found. An own shape wins over
// one of the set, and a name with neither is left out without a message.
for (const name of [...named].sort()) {
  if (OWN[name]) shapes[name] = OWN[name];
  else if (existsSync(svgOf(name))) shapes[name] = pathOf(svgOf(name));
}
/**
 * One entry to a line, so that a changed icon changes just its own line of the JSON.
 */
const lines = Object.entries(shapes).map(([name, path]) => `${JSON.stringify(name)}:${JSON.stringify(path)}`);
writeFileSync(new URL('iconPaths.json', images), `{\n${lines.join(',\n')}\n}\n`);
console.log(`${lines.length} icons`);
