// Compiles files for both phones, those that are the same on both only once.
const { createHash } = require('node:crypto');
const { unstable_transformerPath: transformerPath } = require('expo/metro-config');

const transformer = require(transformerPath);
const NAMES_PLATFORM = /\bPlatform\b|EXPO_OS/;
const compiled = new Map();

module.exports = {
  ...transformer,
  transform: (config, root, file, data, { platform, ...options }) => {
    const compile = () => transformer.transform(config, root, file, data, { platform, ...options });
    if (options.type === 'asset' || NAMES_PLATFORM.test(data)) return compile();
    const key = createHash('sha1').update(file).update(JSON.stringify(options)).update(data).digest('hex');
    if (!compiled.has(key)) compiled.set(key, compile());
    return compiled.get(key);
  },
};
