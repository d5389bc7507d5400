// npx tsx scripts/appIcons.mjs   draws the icon and the launch picture of the phones anew, from the app's own glyph
import fs from 'node:fs';
import path from 'node:path';
import { chromium as browserType } from '@playwright/test';
import { theme } from '../src/shared/constants/colorTokens.ts';
import { chromium } from './lib/chromium.mjs';
import { root } from './lib/setup.mjs';

const SIDE = 1024;
const { light, dark } = theme.schemes;

const glyph = fs.readFileSync(path.join(root, 'assets/icons/tl-logo.svg'), 'utf8').match(/<path.*\/>/)[0];
// Where its outline lies within the view box, so that it stands in the middle to the eye.
const BOX = { x: 2, y: 1.5, width: 20, height: 19.3 };

/** The glyph as wide as `share` of the picture. */
const draw = ({ color, background = 'none', share, side = SIDE }) => {
  const scale = (SIDE * share) / BOX.width;
  const x = SIDE / 2 - (BOX.x + BOX.width / 2) * scale;
  const y = SIDE / 2 - (BOX.y + BOX.height / 2) * scale;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side}" viewBox="0 0 ${SIDE} ${SIDE}">
    <rect width="${SIDE}" height="${SIDE}" fill="${background}"/>
    <g transform="translate(${x} ${y}) scale(${scale})" fill="${color}">${glyph}</g></svg>`;
};

const PICTURES = {
  icon: { color: '#ffffff', background: light.primary, share: 0.6 },
  'icon-dark': { color: dark.primary, background: dark.background, share: 0.6 },
  // The system lays the member's colour over the grey.
  'icon-tinted': { color: '#ffffff', background: '#000000', share: 0.6 },
  // Android cuts the edges into a shape of its own: only the middle is sure to be seen.
  'icon-android': { color: '#ffffff', share: 0.42 },
  // Android takes nothing but the shape of it.
  notification: { color: '#ffffff', share: 0.92, side: 96 },
  launch: { color: light.primary, share: 0.94 },
  'launch-dark': { color: dark.primary, share: 0.94 },
};

const browser = await browserType.launch({ executablePath: await chromium() });
const page = await browser.newPage({ viewport: { width: SIDE, height: SIDE } });
for (const [name, picture] of Object.entries(PICTURES)) {
  await page.setContent(`<body style="margin:0">${draw(picture)}`);
  await page.screenshot({
    path: path.join(root, 'assets/app', `${name}.png`),
    omitBackground: !picture.background,
    clip: { x: 0, y: 0, width: picture.side ?? SIDE, height: picture.side ?? SIDE },
  });
}
await browser.close();
