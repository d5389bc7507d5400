const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// `npm run kit` shows the parts that screens are made of, in the place of the app.
if (process.env.TALLOWMERE_PAGE === 'kit') {
  config.resolver.resolveRequest = (context, name, platform) =>
    context.resolveRequest(context, name === '@/app/App' ? '@/ui/kitPage' : name, platform);
}

// A module runs when it is first used: the first screen doesn't wait for what later ones need.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

module.exports = config;
