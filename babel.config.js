module.exports = (api) => {
  const isTest = api.env('test');
  return {
    presets: ['babel-preset-expo'],
    // Jest has no module loader of its own for import().
    plugins: isTest ? ['@babel/plugin-transform-dynamic-import'] : [],
  };
};
