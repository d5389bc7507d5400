const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

// Sizes of text and display, and the language. The app follows them while it runs.
const FOLLOWED = ['fontScale', 'density', 'locale', 'layoutDirection'];

// For any change that is not named here Android opens a new window, from which no photo can be picked.
module.exports = (config) =>
  withAndroidManifest(config, (mod) => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    const known = activity['android:configChanges'].split('|');
    activity['android:configChanges'] = [...new Set([...known, ...FOLLOWED])].join('|');
    return mod;
  });
