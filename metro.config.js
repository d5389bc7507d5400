const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// `npm run kit` shows the parts that screens are made of, in the place of the app.
if (process.env.TALLOWMERE_PAGE === 'kit') {
  config.resolver.resolveRequest = (context, name, platform) =>
    context.resolveRequest(context, name === '@/app/App' ? '@/ui/kitPage' : name, platform);
}

module.exports = config;
