const fs = require('node:fs');
const path = require('node:path');

const project = path.join(__dirname, 'ios');

/** The generated project holds the push service's key file once one was given. */
const hasKeyFile = () =>
  fs.existsSync(project) &&
  fs.readdirSync(project).some((name) => fs.existsSync(path.join(project, name, 'GoogleService-Info.plist')));

// The crash reporter's build step looks for the key file, and ends the build where there is none.
module.exports = {
  dependencies: hasKeyFile()
    ? {}
    : { '@react-native-firebase/crashlytics': { platforms: { ios: { scriptPhases: [] } } } },
};
