const { withAppDelegate, withMainActivity } = require('expo/config-plugins');

const PROVIDER = 'class AppDelegate: ExpoAppDelegate, ExpoReactNativeFactoryProvider {';

const swap = (text, from, to) => {
  if (text.includes(to)) return text;
  if (!text.includes(from)) throw new Error(`The native template no longer holds ${from}`);
  return text.replace(from, to);
};

// The native side starts the app by the name under which the entry registers its root component.
module.exports = (config, name) => {
  const edit = (from, to) => (mod) => {
    mod.modResults.contents = swap(mod.modResults.contents, from, to);
    return mod;
  };
  const android = edit(
    'getMainComponentName(): String = "main"',
    `getMainComponentName(): String = "${name}"`,
  );
  return withAppDelegate(
    withMainActivity(config, android),
    edit(PROVIDER, `${PROVIDER}\n  var reactNativeFactoryModuleName: String { "${name}" }\n`),
  );
};
