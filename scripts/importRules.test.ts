import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

const root = path.resolve(__dirname, '..');

const UNMOUNTED = '@/unmounted/store';

const IMPORTS: [file: string, from: string, isAllowed: boolean][] = [
  ['src/app/page.ts', `${UNMOUNTED}/reports/actions`, false],
  ['src/screens/planner/page.ts', '../../unmounted/compose/model', false],
  ['src/ui/shared/part.ts', `${UNMOUNTED}/statusUpdates/actions`, false],
  ['src/store/root/slices.ts', `${UNMOUNTED}/reports/reducer`, false],
  ['src/store/core/lists.ts', `${UNMOUNTED}/statusUpdates/actions`, false],
  ['src/store/projects/assets/epics.ts', `${UNMOUNTED}/assetFolders/epics`, false],
  ['src/api/files.ts', `${UNMOUNTED}/assetFolders/actions`, false],
  ['src/core/drafts.ts', '@/unmounted/compose/model', false],
  ['src/shared/compose/rules.ts', '@/unmounted/compose/model', false],
  // Mounted slices answer to these.
  ['src/store/workspace/translate/reducer.ts', `${UNMOUNTED}/appSettings/actions`, true],
  ['src/store/projects/assets/reducer.ts', `${UNMOUNTED}/assetManagerPage/actions`, true],
  ['src/store/projects/sections/lists.ts', `${UNMOUNTED}/statusUpdates/statusUpdateLists`, true],
  ['src/unmounted/store/reports/epics.ts', `${UNMOUNTED}/reportWidgets/reducer`, true],
];

test('the linter keeps out of the app what no member runs', () => {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'import-rules-'));
  try {
    const {
      plugins: _plugins,
      vcs: _vcs,
      ...rules
    } = JSON.parse(fs.readFileSync(path.join(root, 'biome.json'), 'utf8'));
    fs.writeFileSync(path.join(folder, 'biome.json'), JSON.stringify(rules));
    for (const [file, from] of IMPORTS) {
      fs.mkdirSync(path.dirname(path.join(folder, file)), { recursive: true });
      fs.writeFileSync(path.join(folder, file), `export * from '${from}';\n`);
    }
    const { stdout } = spawnSync(
      path.join(root, 'node_modules/.bin/biome'),
      ['lint', '--only=style/noRestrictedImports', '--reporter=json', '--max-diagnostics=none'],
      { cwd: folder, encoding: 'utf8' },
    );
    const { diagnostics } = JSON.parse(stdout) as {
      diagnostics: { message: string; location: { path: string } }[];
    };
    const refused = diagnostics.filter(({ message }) => /^No member runs/.test(message));
    const forbidden = IMPORTS.filter(([, , isAllowed]) => !isAllowed);
    expect(refused.map(({ location }) => location.path).sort()).toEqual(
      forbidden.map(([file]) => file).sort(),
    );
  } finally {
    fs.rmSync(folder, { recursive: true });
  }
});
