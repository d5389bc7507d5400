// Packages that ship as ES modules: Jest has to compile them.
const esm =
  'immer|@reduxjs|react-redux|reselect|redux|react-intl|@formatjs|intl-messageformat|markdown-it|linkify-it|uc.micro|mdurl|entities|pusher-js|react-native-.*|@gorhom|@shopify|@native-html|@jsamr|fuse.js|axios|color|dayjs|stringify-entities|character-entities-.*';
const alias = {
  '^@/(.*)$': '<rootDir>/src/$1',
  '^@react-native-async-storage/async-storage$':
    '<rootDir>/node_modules/@react-native-async-storage/async-storage/jest/async-storage-mock',
};
const SCRIPTS = '\\.[jt]sx?$';
const testEnvironment = '<rootDir>/scripts/jestEnvironment.js';
const compiler = '<rootDir>/scripts/jestTransform.js';
const [, nativeOptions] = require('jest-expo/jest-preset').transform[SCRIPTS];

// Jest reads every script under its roots first, the bundles of a build included.
const roots = ['src', 'service', 'scripts', 'e2e'].map((folder) => `<rootDir>/${folder}`);

const logic = {
  roots,
  testEnvironment,
  moduleNameMapper: alias,
  transform: { [SCRIPTS]: compiler },
  // Settings are read through a module of Expo's.
  transformIgnorePatterns: [`/node_modules/(?!(${esm}|expo/virtual)/)`],
};

module.exports = {
  // Whoever loads a file first also compiles it, which takes a busy machine seconds.
  testTimeout: 30_000,
  projects: [
    {
      ...logic,
      displayName: 'logic',
      testMatch: ['<rootDir>/{src,service,scripts}/**/*.test.ts'],
    },
    {
      ...logic,
      displayName: 'live',
      testMatch: ['<rootDir>/e2e/store/**/*.test.ts'],
      setupFiles: ['<rootDir>/e2e/store/setup.js'],
    },
    {
      displayName: 'ui',
      roots,
      preset: 'jest-expo',
      testEnvironment,
      testEnvironmentOptions: { customExportConditions: ['require', 'react-native'] },
      transform: { [SCRIPTS]: [compiler, nativeOptions] },
      testMatch: ['<rootDir>/{src,e2e}/**/*.test.tsx'],
      moduleNameMapper: { ...alias, '^axios$': '<rootDir>/node_modules/axios/dist/node/axios.cjs' },
      setupFiles: ['<rootDir>/scripts/jestSetup.js'],
      transformIgnorePatterns: [
        `/node_modules/(?!((jest-)?react-native|@react-native(-community)?/|expo(nent)?|@expo(nent)?/|@react-navigation/|@sentry/react-native|${esm}))`,
        '/node_modules/react-native-reanimated/plugin/',
      ],
    },
  ],
};
