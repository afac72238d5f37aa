module.exports = {
  rootDir: __dirname,
  testEnvironment: 'node',
  setupFiles: ['./jest.setup.js'],
  testMatch: ['**/*.test.ts'],
  transform: {'\\.ts$': ['babel-jest', {presets: ['babel-preset-expo']}]},
  testTimeout: 120000,
  testSequencer: './longestFirst.js',
  // Each file has a service and a browser of its own.
  maxWorkers: 6,
};
