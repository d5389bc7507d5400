const { withAppDelegate } = require('expo/config-plugins');

const END = '    return super.application(application, didFinishLaunchingWithOptions: launchOptions)';

// An iPhone tells which notification started the app to whoever listens when this method returns. The messaging library
// itself begins a moment later. Found by its name, so that nothing here has to be linked.
const LISTEN = `    let listener = (NSClassFromString("RNFBMessagingUNUserNotificationCenter") as? NSObject.Type)?
      .perform(NSSelectorFromString("sharedInstance"))?.takeUnretainedValue() as? NSObject
    _ = listener?.perform(NSSelectorFromString("observe"))
`;

module.exports = (config) =>
  withAppDelegate(config, (mod) => {
    const { contents } = mod.modResults;
    if (contents.includes(LISTEN)) return mod;
    if (!contents.includes(END)) throw new Error('The app delegate ends its start in another way');
    mod.modResults.contents = contents.replace(END, `${LISTEN}\n${END}`);
    return mod;
  });
