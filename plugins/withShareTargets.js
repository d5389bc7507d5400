const { withAndroidManifest } = require('expo/config-plugins');

// Android tells an app only of those other apps that its manifest names.
module.exports = (config, packages) =>
  withAndroidManifest(config, (mod) => {
    const { manifest } = mod.modResults;
    manifest.queries ??= [];
    const known = manifest.queries
      .flatMap((query) => query.package ?? [])
      .map((entry) => entry.$['android:name']);
    const missing = packages.filter((name) => !known.includes(name));
    if (missing.length > 0) {
      manifest.queries.push({ package: missing.map((name) => ({ $: { 'android:name': name } })) });
    }
    return mod;
  });
