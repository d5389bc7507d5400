import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';

// Writes the modules of src/entries that only repeat what the slices of the store export.

const root = path.join(__dirname, '..');
/** Where slices lie, and how their files look from there. */
const PLACES = {
  store: /^\w+\/\w+\/\w+\.ts$/,
  'unmounted/store': /^\w+\/\w+\.ts$/,
};
const LINE_WIDTH = 110;

interface Catalogue {
  /** The file of a slice that holds the names. */
  file: RegExp;
  name: RegExp;
  note?: string;
}

const CATALOGUES: Record<string, Catalogue> = {
  sliceActionsIndex: { file: /\/(a|pusherA)ctions\.ts$/, name: /(?<=^export const )\w+Actions\b/gm },
  sliceEpicsIndex: { file: /\/epics\.ts$/, name: /(?<=^export const )\w+Epics\b/gm },
  reducerFactoriesIndex: {
    file: /\/reducer\.ts$/,
    name: /(?<=^export const )(?:create\w+Reducer|isAccessDenied|withNotificationItemsLiveEvents)\b/gm,
  },
  selectorClassesIndex: {
    file: /\/selectors\.ts$/,
    name: /(?<=^export (?:class|const) )(?:\w+Selectors|isCustomVariableInSpace)\b/gm,
  },
  selectorInstancesIndex: {
    file: /\/slice\.ts$/,
    name: /(?<=^export const )(?!stories)\w+Selectors\b/gm,
    note: '`storiesSelectors` is read through `entityStoriesSelectors` only.',
  },
};

const byName = (a: string, b: string) => (a < b ? -1 : 1);

const toExport = (names: string[], from: string) => {
  const line = `export { ${names.join(', ')} } from '${from}';`;
  return line.length <= LINE_WIDTH ? line : `export {\n  ${names.join(',\n  ')},\n} from '${from}';`;
};

/** The text that each catalogue is to hold, in whatever order. */
export const buildCatalogues = () => {
  const files = Object.entries(PLACES).flatMap(([place, isOfSlice]) =>
    fs
      .readdirSync(path.join(root, 'src', place), { recursive: true, encoding: 'utf8' })
      .map((file) => file.split(path.sep).join('/'))
      .filter((file) => isOfSlice.test(file))
      .sort(byName)
      .map((file) => `${place}/${file}`),
  );
  return Object.entries(CATALOGUES).map(([index, { file, name, note }]) => {
    const exported = files.flatMap((found) => {
      if (!file.test(found)) return [];
      const names = fs.readFileSync(path.join(root, 'src', found), 'utf8').match(name) ?? [];
      return names.length > 0 ? [toExport(names.sort(byName), `@/${found.slice(0, -3)}`)] : [];
    });
    const notes = ['// Written by `npm run catalogues`.', ...(note ? [`// ${note}`] : [])];
    return {
      file: path.join(root, `src/entries/${index}.ts`),
      text: `${notes.join('\n')}\n\n${exported.join('\n')}\n`,
    };
  });
};

if (require.main === module) {
  const catalogues = buildCatalogues();
  for (const { file, text } of catalogues) fs.writeFileSync(file, text);
  // The linter has an order of its own for exports.
  const biome = path.join(root, 'node_modules/.bin/biome');
  execFileSync(biome, ['check', '--write', ...catalogues.map(({ file }) => file)], { stdio: 'ignore' });
}
