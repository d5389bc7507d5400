import fs from 'node:fs';
import path from 'node:path';

const root = path.resolve(__dirname, '..');
const read = (file: string) => fs.readFileSync(path.join(root, file), 'utf8');
const filesBelow = (folder: string) =>
  fs.readdirSync(path.join(root, folder), { recursive: true }).map((file) => `${folder}/${file}`);

test('what the pages name is still there', () => {
  const folders = ['src', 'service', 'e2e', 'scripts', 'modules', 'plugins', 'assets'];
  const files = [...folders.flatMap(filesBelow), 'app.config.ts', 'package.json'];
  const code = files.filter((file) => /\.([jt]sx?|json|mjs|kt)$/.test(file));
  const words = new Set(code.flatMap((file) => read(file).match(/[\w$]+/g) ?? []));
  const isThere = (name: string) =>
    name.split('.').every((word) => words.has(word)) || files.some((file) => `/${file}`.includes(`/${name}`));
  const pages = ['README.md', ...filesBelow('docs').filter((file) => file.endsWith('.md'))];
  const missing = pages.flatMap((page) =>
    [...read(page).matchAll(/`([a-z][\w$./-]*)`/gi)].flatMap(([, name]) =>
      isThere(name!) ? [] : `${page}: ${name}`,
    ),
  );
  expect(missing).toEqual([]);
});
