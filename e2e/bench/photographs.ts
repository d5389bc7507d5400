import type { Browser } from '@playwright/test';

const COUNT = 24;
const SIZE = 400;

/** Pictures as cameras take them, with no two dots alike. A drawing costs a browser many times as much. */
export const takePhotographs = async (browser: Browser) => {
  const page = await browser.newPage();
  const photographs = await page.evaluate(
    ([count, size]) =>
      Array.from({ length: count }, (_, i) => {
        const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
        const context = canvas.getContext('2d')!;
        const { data } = context.createImageData(size, size);
        for (let dot = 0; dot < data.length; dot += 4) {
          const [x, y] = [(dot / 4) % size, Math.floor(dot / 4 / size)];
          const light = 128 + 80 * Math.sin((x + 40 * i) / 60) * Math.cos(y / (30 + i)) + 20 * Math.random();
          data.set([light, light * 0.8, light * (0.5 + i / 48), 255], dot);
        }
        context.putImageData(new ImageData(data, size, size), 0, 0);
        return canvas.toDataURL('image/jpeg').split(',')[1]!;
      }),
    [COUNT, SIZE] as const,
  );
  await page.close();
  return photographs.map((text) => Buffer.from(text, 'base64'));
};
