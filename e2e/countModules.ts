/** Counts the modules that an app runs, by its bundler's own register. To be run before the app's script. */
export const COUNT_MODULES = `{
  let define;
  globalThis.modulesRun = 0;
  const count = (factory) => (...args) => {
    globalThis.modulesRun += 1;
    return factory(...args);
  };
  Object.defineProperty(globalThis, '__d', {
    set: (real) => { define = real; },
    get: () => (factory, ...rest) => define(count(factory), ...rest),
  });
}`;
