const fs = require('node:fs');
const path = require('node:path');
const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const NAME = 'notification_icon';

// Without a picture of its own Android shows a notification with a blank square.
const withPicture = (config, picture) =>
  withDangerousMod(config, [
    'android',
    (mod) => {
      const { projectRoot, platformProjectRoot } = mod.modRequest;
      const folder = path.join(platformProjectRoot, 'app/src/main/res/drawable-xxxhdpi');
      fs.mkdirSync(folder, { recursive: true });
      fs.copyFileSync(path.join(projectRoot, picture), path.join(folder, `${NAME}.png`));
      return mod;
    },
  ]);

module.exports = (config, picture) =>
  withAndroidManifest(withPicture(config, picture), (mod) => {
    AndroidConfig.Manifest.addMetaDataItemToMainApplication(
      AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults),
      'com.google.firebase.messaging.default_notification_icon',
      `@drawable/${NAME}`,
      'resource',
    );
    return mod;
  });
