// The browser runs a worklet as any other function. A phone's second engine needs its source text as well, which would be a
// twentieth of the simulator.
module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web')
  return {
    presets: [['expo/internal/babel-preset', { worklets: !isWeb }]],
    plugins: isWeb ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : [],
  }
}
