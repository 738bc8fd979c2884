// Browsers run worklets as normal functions. Phones run them in a second JavaScript engine, which needs their source text. In the
// web build that text would take up 5 % of the code.
module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web')
  return {
    presets: [['expo/internal/babel-preset', { worklets: !isWeb }]],
    plugins: isWeb ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : [],
  }
}
