import { expect, test } from '../kitPage';

const SECTIONS = [
  'Colours and texts',
  'Buttons',
  'Fields',
  'Rows',
  'Display',
  'Sheets',
  'Calendar',
  'Long lists',
  'Channels',
  'Tags',
  'People',
  'Media',
  'Notes',
  'Reply box',
  'Activity',
  'Messages',
  'Message actions',
  'Options: Instagram',
  'Options: YouTube',
  'Options: Google',
  'Options: all networks',
];

/** Runs in the page: what a member with a large finger, weak eyes or a screen reader would stumble over. */
const findObstacles = () => {
  const CONTROLS =
    '[role=button],[role=link],[role=checkbox],[role=radio],[role=tab],button,a[href],input,textarea,[tabindex="0"]';
  const found = new Set<string>();
  type Color = number[];

  const parse = (text: string): Color => {
    const numbers = text.match(/[\d.]+/g)?.map(Number) ?? [0, 0, 0, 0];
    return numbers.length < 4 ? [...numbers, 1] : numbers;
  };
  const layOver = (top: Color, ground: Color) =>
    ground.slice(0, 3).map((value, index) => top[index]! * top[3]! + value * (1 - top[3]!));
  const luminance = (color: Color) => {
    const [red, green, blue] = color.map((value) =>
      value / 255 <= 0.03928 ? value / 255 / 12.92 : ((value / 255 + 0.055) / 1.055) ** 2.4,
    );
    return 0.2126 * red! + 0.7152 * green! + 0.0722 * blue!;
  };
  const groundOf = (element: Element) => {
    const layers: Color[] = [];
    for (let at: Element | null = element; at; at = at.parentElement) {
      const color = parse(getComputedStyle(at).backgroundColor);
      if (color[3]! > 0) layers.unshift(color);
      if (color[3] === 1) break;
    }
    return layers.reduce((ground, layer) => layOver(layer, ground), [255, 255, 255]);
  };
  const isGlyph = (text: string) => /^[\uE000-\uF8FF\s]*$/.test(text);
  const nameOf = (element: Element) =>
    (
      element.getAttribute('aria-label') ||
      element.textContent ||
      element.getAttribute('placeholder') ||
      ''
    ).trim();

  for (const control of document.querySelectorAll(CONTROLS)) {
    const box = control.getBoundingClientRect();
    if (!box.width || control.closest('[aria-hidden=true],[aria-disabled=true]')) continue;
    const name = nameOf(control);
    if (isGlyph(name)) found.add(`no name: ${control.outerHTML.slice(0, 120)}`);
    const tag = control.tagName.toLowerCase();
    if (!control.getAttribute('role') && !['input', 'textarea', 'button', 'a'].includes(tag)) {
      found.add(`no role: ${name}`);
    }
    // An invisible layer may reach beyond a small control; a link inside a sentence is as high as its line.
    const boxes = [box, ...[...control.children].map((child) => child.getBoundingClientRect())];
    const width = Math.max(...boxes.map(({ right }) => right)) - Math.min(...boxes.map(({ left }) => left));
    const height = Math.max(...boxes.map(({ bottom }) => bottom)) - Math.min(...boxes.map(({ top }) => top));
    const isField = tag === 'input' || tag === 'textarea';
    const isInline =
      control.getAttribute('role') === 'link' && getComputedStyle(control).display === 'inline';
    if (!isField && !isInline && Math.min(width, height) < 43.5) {
      found.add(`small: ${name} ${Math.round(width)} by ${Math.round(height)}`);
    }
  }

  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const element = texts.currentNode.parentElement!;
    const text = texts.currentNode.textContent?.trim() ?? '';
    // What lies over a picture has a veil of its own, which is no ground of the text.
    const isLetters = /[\p{L}\p{N}]/u.test(text) && !isGlyph(text) && !/^\+\d+ More$|^Uploading/.test(text);
    if (!isLetters || element.closest('script,style,noscript,[aria-disabled=true]')) {
      continue;
    }
    if (!element.getBoundingClientRect().width) continue;
    const ground = groundOf(element);
    const light = [luminance(layOver(parse(getComputedStyle(element).color), ground)), luminance(ground)];
    const contrast = (Math.max(...light) + 0.05) / (Math.min(...light) + 0.05);
    if (contrast < 4.5) found.add(`contrast ${contrast.toFixed(2)}: ${text.slice(0, 40)}`);
  }
  return [...found];
};

const MIDDLE = Math.ceil(SECTIONS.length / 2);
for (const sections of [SECTIONS.slice(0, MIDDLE), SECTIONS.slice(MIDDLE)]) {
  test(`every control has a name, a role and room for a finger, every text is readable: from ${sections[0]}`, async ({
    kit,
  }) => {
    for (const section of sections) {
      await kit.open(section);
      await expect(kit.page.getByRole('heading', { name: section }).first()).toBeVisible();
      expect.soft(await kit.page.evaluate(findObstacles), section).toEqual([]);
      await kit.page.getByRole('button', { name: 'Theme', exact: true }).click();
      expect.soft(await kit.page.evaluate(findObstacles), `${section}, dark`).toEqual([]);
    }
  });
}

test('dates and times can be typed by members who hear their screen', async ({ kit }) => {
  const { page } = kit;
  await kit.open('Fields', { language: 'ja' });
  const field = (name: string | RegExp) => page.getByRole('textbox', { name });
  await page.getByRole('button', { name: '期間', exact: true }).click();
  await page.getByRole('button', { name: '日付を入力' }).click();
  await field(/^開始日/).fill('2027/02/01');
  await field(/^終了日/).fill('2027/02/03');
  const save = page.getByRole('button', { name: '保存' });
  await save.click();

  // A mistyped day stands for no other one.
  await page.getByRole('button', { name: /^日付,/ }).click();
  await page.getByRole('button', { name: '日付を入力' }).click();
  for (const wrong of ['2027/02/31', '2027/2']) {
    await field('日付 (YYYY/MM/DD)').fill(wrong);
    await expect(save).toBeDisabled();
  }
  await field('日付 (YYYY/MM/DD)').fill('');
  await field('日付 (YYYY/MM/DD)').pressSequentially('２０２７／２／８');
  await page.getByRole('button', { name: '日付, 2027/02/08' }).waitFor();

  await page.getByRole('button', { name: /^時刻,/ }).click();
  await page.getByRole('button', { name: '時刻の入力' }).click();
  await field(/^時$/).fill('9');
  await field(/^分$/).fill('30');

  // While a time is typed, nothing else comes into the field.
  await kit.open('Fields', { language: 'en' });
  await page.getByRole('button', { name: /^Time,/ }).click();
  await page.getByRole('button', { name: 'Type the time' }).click();
  // Disabled in the afternoon.
  await page.getByText('PM', { exact: true }).click({ force: true });
  await field('Hour').click();
  await page.keyboard.press('ControlOrMeta+A');
  await page.keyboard.press('Backspace');
  await page.keyboard.type('09');
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByRole('button', { name: /^Time, 9:\d\d PM/ })).toBeVisible();

  // Thirteen can only mean the afternoon, and no minute follows the 59th.
  await page.getByRole('button', { name: /^Time,/ }).click();
  await page.getByText('AM', { exact: true }).click();
  for (const [label, text] of [
    ['Hour', '１３'],
    ['Minute', '75'],
  ] as const) {
    await field(label).click();
    await page.keyboard.press('ControlOrMeta+A');
    for (const digit of text) await page.keyboard.insertText(digit);
  }
  await expect(page.getByRole('button', { name: 'PM', exact: true })).toBeDisabled();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByRole('button', { name: /^Time, 1:07 PM/ })).toBeVisible();
});
