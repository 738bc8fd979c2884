import type { KnipConfig } from 'knip'

// Knip reads app.config.ts, which asks for the settings of a build.
process.loadEnvFile('.env.example')

const config: KnipConfig = {
  entry: [
    'src/platform/*.ts',
    'src/config/domain.ts', // the back end's vocabulary, whole
    'src/ui/**/*.gallery.tsx', // The gallery finds them by their name.
    'sandbox/{index,tied}.js',
    'sandbox/chains/contracts/build.ts',
    'bench/*.bench.ts',
    'bench/bare/index.tsx',
    'scripts/*.{js,ts}',
    'drawings/render.ts',
    'plugins/*.ts',
  ],
  // Installed for what is still to be built. Whatever the code uses can leave this list.
  ignoreDependencies: [
    '@phosphor-icons/core', // The drawings and the sandbox
    '@web3icons/core', // take single files of these two.
    '@ethersproject/testcases',
    '@expo/ui',
    '@foundry-rs/anvil',
    '@native-html/render',
    '@noble/ciphers',
    '@noble/curves',
    '@openzeppelin/contracts',
    '@react-native-firebase/remote-config',
    '@react-native-masked-view/masked-view',
    '@react-navigation/native-stack',
    '@reown/walletkit',
    '@scure/bip32',
    '@scure/bip39',
    '@shopify/flash-list',
    '@solana-program/system',
    '@solana-program/token',
    '@types/d3-shape',
    '@types/markdown-it',
    '@types/ws',
    '@walletconnect/core',
    '@walletconnect/sign-client',
    '@walletconnect/utils',
    'd3-shape',
    'expo-clipboard',
    'expo-device',
    'expo-haptics',
    'expo-image',
    'expo-image-manipulator',
    'expo-linear-gradient',
    'expo-sharing',
    'expo-web-browser',
    'expo-widgets',
    'markdown-it',
    'qr',
    'react-native-gesture-handler',
    'react-native-reanimated',
    'react-native-screens',
    'react-native-teleport',
    'react-native-worklets',
    'ws',
  ],
}
export default config
