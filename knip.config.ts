import type { KnipConfig } from 'knip'

// Knip evaluates app.config.ts, which needs the settings of a build.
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
    // `drawings` and `sandbox` read single files of these two.
    '@phosphor-icons/core',
    '@web3icons/core',
    '@foundry-rs/anvil',
    '@openzeppelin/contracts',
    '@walletconnect/sign-client',
  ],
}
export default config
