module.exports = (api) => {
  const isTest = api.env('test');
  return {
    // The phones' engine runs classes and destructuring as they are written, and so do tests, which Expo takes for older.
    presets: [['babel-preset-expo', isTest ? {native: {unstable_transformProfile: 'hermes-stable'}} : {}]],
    // Jest has no module loader of its own for import().
    plugins: isTest ? ['@babel/plugin-transform-dynamic-import'] : [],
  };
};
