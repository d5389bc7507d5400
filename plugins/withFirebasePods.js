const { withPodfile } = require('expo/config-plugins');

const FLAG = '$RNFirebaseDisableSPM = true';

// The Firebase libraries come as static pods; fetched as Swift packages they refuse to be linked that way.
module.exports = (config) =>
  withPodfile(config, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(FLAG)) mod.modResults.contents = `${FLAG}\n${contents}`;
    return mod;
  });
