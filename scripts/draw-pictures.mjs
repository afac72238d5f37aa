// Draws the app's large pictures (banners, posters, app icon) into assets/. Run it after a change of their
// artwork: node scripts/draw-pictures.mjs. It needs Chromium; CHROMIUM names its program.
import {mkdirSync, readFileSync, statSync} from 'node:fs';

import {chromium} from 'playwright-core';

const root = new URL('..', import.meta.url);
/**
 * Read once at the start, so the icon paths have to be written before this runs, and an icon used
 * below has to be among their names.
 */
const shapes = JSON.parse(readFileSync(new URL('src/ui/images/iconPaths.json', root), 'utf8'));

/**
 * Puts the icon's top left corner at x, y. The shapes lie on a field of 24, so a size of 150
 * scales them by 6.25, and the line width with them: 1.2 comes out as 7.5. Filled icons ignore
 * `width`.
 */
const icon = (name, x, y, size, colour, {width = 1.5, opacity = 1} = {}) => {
  const look = name.endsWith('-filled')
    ? `fill="${colour}"`
    : `fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`;
  return `<path d="${shapes[name]}" transform="translate(${x} ${y}) scale(${size / 24})" opacity="${opacity}" ${look}/>`;
};

/**
 * `y` is the baseline of the words, and `x` their start, or their centre with the anchor "middle".
 * The words go into the markup as they are, so a "&" or "<" must come already escaped.
 */
const text = (words, x, y, size, {colour = '#fff', weight = 700, anchor = 'start', opacity = 1, spacing = 0} = {}) =>
  `<text x="${x}" y="${y}" font-size="${size}" font-weight="${weight}" fill="${colour}" text-anchor="${anchor}" opacity="${opacity}" letter-spacing="${spacing}" font-family="DejaVu Sans, sans-serif">${words}</text>`;

/** Rising candles, `count` of them, over a box. */
const candles = (x, y, width, height, count, opacity = 1) => {
  // Each candle gets an equal slot: a width of 220 for 8 candles gives 27.5. `count` must be at
  // least 2, because the climb below divides by `count` - 1.
  const step = width / count;
  let shapes = '';
  for (let i = 0; i < count; i++) {
    // Candles 1, 4, 7 and so on fall, and the others rise.
    const up = i % 3 !== 1;
    // The middle climbs from 82% of the height down the box to 20%, as y grows downwards. A
    // falling candle sits 6% lower: in a box of 170 from y = 30, the first is at 169.4 and the
    // eighth, a falling one, at 74.2.
    const middle = y + height * (0.82 - (0.62 * i) / (count - 1)) + (up ? 0 : height * 0.06);
    // The remainder runs through 0, 1, 2, so bodies take 14%, 19% and 24% of the height in turn.
    const body = height * (0.14 + 0.05 * ((i * 7) % 3));
    const left = x + step * (i + 0.2);
    const colour = up ? '#3DD6A0' : '#F4708A';
    // The wick is twice as long as the body and centred on it, so half a body's length shows at
    // either end. Its centre, 0.3 of a slot from `left`, is the middle of a body 0.6 wide.
    shapes += `<rect x="${left + step * 0.27}" y="${middle - body}" width="${step * 0.06}" height="${body * 2}" fill="${colour}"/>`;
    shapes += `<rect x="${left}" y="${middle - body / 2}" width="${step * 0.6}" height="${body}" rx="${step * 0.08}" fill="${colour}"/>`;
  }
  return `<g opacity="${opacity}">${shapes}</g>`;
};

/**
 * The end point is a fraction of the filled box, so the defaults run from corner to corner. A
 * drawing with two gradients needs two ids, as the partner poster has with "g" and "p".
 */
const gradient = (id, from, to, {x2 = 1, y2 = 1} = {}) =>
  `<linearGradient id="${id}" x1="0" y1="0" x2="${x2}" y2="${y2}"><stop offset="0" stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`;

/** Each edition's sign is its first letter, drawn as the strokes of a price, with its last stroke paler. */
const EDITIONS = [
  {suffix: '', strokes: ['M27 20V80M40 56L73 22', 'M52 46L74 79'], colours: ['#7C7AF5', '#4644B8', '#B9B8FF']},
  {suffix: '-nimbra', strokes: ['M26 80V20L60 62', 'M74 80V20'], colours: ['#FF7A33', '#D24402', '#FFD3BA']},
  {suffix: '-nimvespra', strokes: ['M22 22L48 78', 'M62 54L78 22'], colours: ['#36425A', '#171E26', '#FF7A33']},
];

/**
 * The strokes are drawn on a field of 100 x 100, hence the division.
 */
const sign = ({strokes}, x, y, size, pale) =>
  `<g transform="translate(${x} ${y}) scale(${size / 100})" fill="none" stroke-width="13" stroke-linecap="round"
    stroke-linejoin="round"><path d="${strokes[0]}" stroke="#fff"/><path d="${strokes[1]}" stroke="${pale}"/></g>`;

/** The sign on its plate, filling `share` of it. */
const badge = (edition, size, corner, share) => {
  const [from, to, pale] = edition.colours;
  // Centres the sign: a plate of 192 with a share of 0.71 leaves 27.84 on each side.
  const margin = (size * (1 - share)) / 2;
  return `<defs>${gradient('g', from, to)}</defs><rect width="${size}" height="${size}" rx="${corner}" fill="url(#g)"/>
    ${sign(edition, margin, margin, size * share, pale)}`;
};

/**
 * The app icon has no rounded corners, so its plate fills the whole square. The notification sign
 * is drawn at 104 on a field of 96, which its strokes still fit, as they keep clear of the edges
 * of their own field.
 */
const editionPictures = (edition) => [
  [`pictures/mark${edition.suffix}.png`, 192, 192, badge(edition, 192, 42, 0.71)],
  [`favicon${edition.suffix}.png`, 48, 48, badge(edition, 48, 11, 0.75)],
  [`icon${edition.suffix}.png`, 1024, 1024, badge(edition, 1024, 0, 0.56)],
  // Android keeps only the outline of the picture in its status bar.
  [`notification-icon${edition.suffix}.png`, 96, 96, sign(edition, -4, -4, 104, '#fff')],
];

/** The app writes its own words on the left side. */
const banner = (from, to, art) => `
  <defs>${gradient('g', from, to)}</defs><rect width="690" height="220" fill="url(#g)"/>
  <circle cx="690" cy="0" r="250" fill="#fff" opacity=".05"/><circle cx="690" cy="0" r="170" fill="#fff" opacity=".05"/>
  ${art}`;

const robot = (x, y, size, colour = '#fff') => icon('robot-head-filled', x, y, size, colour);

// The editions share the large pictures, so none of them holds a name.
const PICTURES = [
  ['pictures/banner-futures.jpg', 690, 220, banner('#4B49C4', '#24264F', candles(420, 30, 220, 170, 8))],
  [
    'pictures/banner-tutorials.jpg',
    690,
    220,
    banner('#1D7F77', '#173841', icon('book-2', 480, 36, 150, '#fff', {width: 1.2})),
  ],
  [
    'pictures/banner-faq.jpg',
    690,
    220,
    banner('#7A4AA8', '#2B2450', icon('help-circle', 480, 36, 150, '#fff', {width: 1.2})),
  ],
  [
    'pictures/banner-convergence.jpg',
    690,
    220,
    banner(
      '#27618F',
      '#1B2B4A',
      `<path d="M410 60C470 40 520 130 650 100" fill="none" stroke="#F2B04B" stroke-width="9" stroke-linecap="round"/>
       <path d="M410 170C480 180 530 90 650 124" fill="none" stroke="#9FA8FF" stroke-width="9" stroke-linecap="round"/>`,
    ),
  ],
  ['pictures/banner-signals.jpg', 690, 220, banner('#8F4A3A', '#35213D', icon('bolt-filled', 486, 38, 144, '#FFD58A'))],
  [
    'pictures/poster-partner.png',
    760,
    1114,
    `<defs>${gradient('g', '#3B3A9C', '#171E2B', {x2: 0.4})}${gradient('p', '#8F8DFF', '#5755D8')}</defs>
     <rect width="760" height="1114" fill="url(#g)"/>
     ${[420, 310, 200].map((r) => `<circle cx="380" cy="590" r="${r}" fill="#fff" opacity=".035"/>`).join('')}
     ${text('Trade together,', 380, 226, 54, {anchor: 'middle'})}${text('earn together', 380, 294, 54, {anchor: 'middle', colour: '#B9B8FF'})}
     ${candles(90, 350, 580, 420, 9, 0.28)}
     <circle cx="380" cy="588" r="132" fill="url(#p)"/>${robot(294, 494, 172)}
     ${[
       [118, 800, 'robot', '24/7 bots'],
       [306, 800, 'gift', 'Shared fees'],
       [494, 800, 'shield-lock', 'Your keys'],
     ]
       .map(
         ([x, y, name, words]) =>
           `<rect x="${x}" y="${y}" width="150" height="116" rx="18" fill="#fff" opacity=".08"/>${icon(name, x + 53, y + 18, 44, '#fff')}${text(words, x + 75, y + 94, 18, {anchor: 'middle', weight: 400})}`,
       )
       .join('')}
     <rect y="950" width="760" height="164" fill="#F3F4FA"/>`,
  ],
  [
    'pictures/share-background.png',
    90,
    190,
    `<defs>${gradient('g', '#3F3DA6', '#1B2130', {x2: 0.3})}</defs><rect width="90" height="190" fill="url(#g)"/>`,
  ],
  [
    'pictures/share-title.png',
    720,
    310,
    `${text('My trading bot', 360, 160, 56, {anchor: 'middle'})}
     ${text('and its result so far', 360, 226, 38, {anchor: 'middle', weight: 400, opacity: 0.8})}`,
  ],
  [
    'pictures/share-robot.png',
    720,
    850,
    `<defs>${gradient('p', '#8F8DFF', '#5755D8')}</defs>
     ${[350, 280].map((r) => `<circle cx="360" cy="430" r="${r}" fill="#fff" opacity=".05"/>`).join('')}
     ${candles(40, 110, 640, 640, 9, 0.42)}<circle cx="360" cy="430" r="190" fill="url(#p)"/>${robot(236, 296, 248)}`,
  ],
  [
    'pictures/share-top.png',
    1076,
    470,
    `<defs>${gradient('g', '#4B49C4', '#24264F')}</defs><rect width="1076" height="470" rx="24" fill="url(#g)"/>
     ${text('Best strategy today', 48, 230, 66)}
     ${text('Picked by its yearly yield', 48, 308, 42, {weight: 400, opacity: 0.8})}
     ${icon('robot', 810, 120, 230, '#B9B8FF', {width: 1.1})}`,
  ],
  ...EDITIONS.flatMap(editionPictures),
];

const browser = await chromium.launch({executablePath: process.env.CHROMIUM || '/usr/bin/chromium'});
/**
 * One page draws the pictures one after another. Each new content replaces the last, so the
 * gradient ids may repeat from picture to picture.
 */
const page = await browser.newPage();
let total = 0;
for (const [name, width, height, drawing] of PICTURES) {
  const path = new URL(`assets/${name}`, root).pathname;
  mkdirSync(new URL('.', new URL(`assets/${name}`, root)).pathname, {recursive: true});
  // The screenshot takes the visible area, so this size has to equal the drawing's.
  await page.setViewportSize({width, height});
  await page.setContent(
    `<body style="margin:0;background:transparent"><svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" style="display:block">${drawing}</svg>`,
  );
  // JPEG can't hold transparency. For PNG the browser's white ground is left out, which keeps the
  // corners of the marks and the ground of the notification icons clear.
  await page.screenshot(name.endsWith('.jpg') ? {path, type: 'jpeg', quality: 86} : {path, omitBackground: true});
  total += statSync(path).size;
}
await browser.close();
console.log(`${PICTURES.length} pictures, ${Math.round(total / 1000)} kB`);
