// On a fresh clone nothing is compiled yet, and Babel would take most of the tests' time. It is left with what only it
// can do: the toolkit's own dialect, mocks that must come before the imports, and the plugins of the app's build.
const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const { extname } = require('node:path');
const babelJest = require('babel-jest').default;
const { transformSync } = require('esbuild');

const NEEDS_BABEL = /@flow|\bjest\.mock\(|from 'react-native-(calendars|paper)'/;
const LOADERS = { '.ts': 'ts', '.tsx': 'tsx', '.js': 'jsx', '.jsx': 'jsx' };
const ownText = readFileSync(__filename);

module.exports = {
  createTransformer: (babelOptions) => {
    const babel = babelJest.createTransformer(babelOptions);
    return {
      getCacheKey: (text, file, options) =>
        NEEDS_BABEL.test(text)
          ? babel.getCacheKey(text, file, options)
          : createHash('sha1').update(ownText).update(file).update('\0').update(text).digest('hex'),
      process: (text, file, options) =>
        NEEDS_BABEL.test(text)
          ? babel.process(text, file, options)
          : transformSync(text, {
              loader: LOADERS[extname(file)] ?? 'js',
              format: 'cjs',
              target: 'node20',
              jsx: 'automatic',
              sourcefile: file,
              sourcemap: 'external',
            }),
    };
  },
};
