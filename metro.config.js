const fs = require('node:fs');
const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// These change what is compiled. What was compiled before they changed would otherwise be used again.
const plugins = path.join(__dirname, 'plugins');
config.cacheVersion = fs
  .readdirSync(plugins)
  .map((name) => fs.readFileSync(path.join(plugins, name), 'utf8'))
  .join();

/** Other pages in the place of the app: which modules each of them replaces, and by what. */
const PAGES = {
  // `npm run kit` shows the parts that screens are made of.
  kit: [/^@\/app\/App$/, '@/ui/kitPage'],
  // Journeys on phones choose between it and the app, so that one build serves both.
  appOrKit: [/^@\/app\/App$/, '@/entries/appOrKit'],
  // `npm run bench` compares starts with it.
  empty: [/^@\//, '@/ui/kitPage/EmptyPage'],
};
const [replaced, page] = PAGES[process.env.TALLOWMERE_PAGE] ?? [];

// Code that a browser would load before the first page and nobody runs: a second engine of the gesture layer, the
// ready-made entering and leaving animations (FadeIn and the like) with their keyframes, `Animated.FlatList` with its kin,
// which bring the code of lists along, a counter of frames, transitions between pages, and one kind of blurred
// placeholders. Whoever wants one takes its line out here.
const UNUSED_IN_BROWSERS = new RegExp(
  [
    '^@egjs/hammerjs$|/web_hammer/',
    '^\\./default(Animations|Transitions)/index\\.js$',
    '^\\./animation/\\w+\\.web\\.js$',
    '^\\./components/Animated(Flat|Section)List$',
    '^\\./component/PerformanceMonitor\\.js$',
    '^\\./screenTransition/index\\.js$',
    '/thumbhash/thumbhash$',
  ].join('|'),
);

config.resolver.resolveRequest = (context, name, platform) => {
  if (platform === 'web' && UNUSED_IN_BROWSERS.test(name)) return { type: 'empty' };
  return context.resolveRequest(context, replaced?.test(name) ? page : name, platform);
};

// A module runs when it is first used: the first screen doesn't wait for what later ones need.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

// The build for journeys holds both phones. Most files are the same on both, so the second waits until they are compiled.
if (page === PAGES.appOrKit[1]) {
  config.transformerPath = require.resolve('./scripts/metroTransform');
  const { getTransformOptions } = config.transformer;
  const firstPhone = new Promise((resolve) => {
    config.serializer.experimentalSerializerHook = ({ transformOptions }) => {
      if (transformOptions.platform === 'android') resolve();
    };
  });
  config.transformer.getTransformOptions = async (entries, options) => {
    if (options.platform === 'ios') await firstPhone;
    return getTransformOptions(entries, options);
  };
}

module.exports = config;
