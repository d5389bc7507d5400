module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  // Phones run animations in a second engine and need the source text of each for it; a browser doesn't.
  const animations = ['react-native-worklets/plugin', { omitNativeOnlyData: true }];
  return {
    presets: [['babel-preset-expo', isWeb ? { reanimated: false } : {}]],
    // The first takes each component of the toolkit by its own path: the unused ones are not loaded.
    plugins: [
      'react-native-paper/babel',
      './plugins/mendPickers',
      './plugins/mendLists',
      ...(isWeb ? [animations] : []),
    ],
  };
};
