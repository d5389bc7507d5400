// On a fresh clone nothing is compiled yet, and Babel would take most of the tests' time. It is left with what only it
// can do: the toolkit's own dialect, mocks that must come before the imports, and the plugins of the app's build.
const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const { extname } = require('node:path');
const babelJest = require('babel-jest').default;
const { transformSync } = require('esbuild');

const IN_ANY_FILE = /@flow|\bjest\.mock\(/;
// Packages only quote such lines.
const IN_OWN_FILE = /from 'react-native-(calendars|paper)'/;
const isPackage = (file) => file.includes('/node_modules/');
// Their animations do not say what they depend on: a plugin finds that out.
const isAnimated = (file) => /\/react-native-(drawer-layout|gesture-image-viewer|sortables)\//.test(file);
const needsBabel = (text, file) =>
  IN_ANY_FILE.test(text) || isAnimated(file) || (!isPackage(file) && IN_OWN_FILE.test(text));
const LOADERS = { '.ts': 'ts', '.tsx': 'tsx', '.js': 'jsx', '.jsx': 'jsx' };
const ownText = readFileSync(__filename);

module.exports = {
  createTransformer: (babelOptions) => {
    const babel = babelJest.createTransformer(babelOptions);
    return {
      getCacheKey: (text, file, options) =>
        needsBabel(text, file)
          ? babel.getCacheKey(text, file, options)
          : createHash('sha1').update(ownText).update(file).update('\0').update(text).digest('hex'),
      process: (text, file, options) =>
        needsBabel(text, file)
          ? babel.process(text, file, options)
          : transformSync(text, {
              loader: LOADERS[extname(file)] ?? 'js',
              format: 'cjs',
              target: 'node20',
              // Jest loads no file that way.
              supported: { 'dynamic-import': false },
              jsx: 'automatic',
              sourcefile: file,
              sourcemap: isPackage(file) ? false : 'external',
            }),
    };
  },
};
