import type { KnipConfig } from 'knip'

// Knip reads app.config.ts, which asks for the settings of a build.
process.loadEnvFile('.env.example')

const config: KnipConfig = {
  entry: [
    'src/**/*.gallery.tsx',
    'src/platform/*.ts',
    'src/i18n/memory.ts',
    'src/walletconnect/safeJson.ts',
    'src/kept.ts',
    'sandbox/{index,tied}.js',
    'sandbox/chains/contracts/build.ts',
    'sandbox/dapps/dapp.js',
    'sandbox/platform/page/*.ts',
    'bench/*.bench.ts',
    'tests/*.{phone,walk}.ts',
    'bench/bare/index.ts',
    'scripts/*.{js,ts}',
    'drawings/render.ts',
    'plugins/*.ts',
  ],
  ignoreDependencies: [
    '@phosphor-icons/core', // The drawings and the sandbox
    '@web3icons/core', // take single files of these two.
    '@foundry-rs/anvil',
    '@openzeppelin/contracts',
    '@walletconnect/sign-client',
  ],
}
export default config
