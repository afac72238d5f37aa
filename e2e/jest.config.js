module.exports = {
  rootDir: __dirname,
  testEnvironment: './environment.ts',
  setupFiles: ['./jest.setup.js'],
  testMatch: ['**/*.test.ts'],
  transform: {'\\.ts$': ['babel-jest', {presets: ['babel-preset-expo']}]},
  testTimeout: 120000,
  testSequencer: './longestFirst.js',
  // Each has a service and a browser of its own.
  maxWorkers: 6,
};
