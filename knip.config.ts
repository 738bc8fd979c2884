import type { KnipConfig } from 'knip'

// Knip reads app.config.ts, which asks for the settings of a build.
process.loadEnvFile('.env.example')

const config: KnipConfig = {
  entry: [
    'src/**/*.gallery.tsx',
    'src/platform/*.ts',
    'src/i18n/memory.ts',
    'src/walletconnect/safeJson.ts',
    // UNTIL all screens are there: these are built ahead of them.
    'src/{config,data,lib,ui,wallet}/**/*.{ts,tsx}',
    'src/{config,data,ui,wallet}/**/*.{ts,tsx}',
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
  // Installed for what is still to be built. Whatever the code uses can leave this list.
  ignoreDependencies: [
    '@phosphor-icons/core', // The drawings and the sandbox
    '@web3icons/core', // take single files of these two.
    '@foundry-rs/anvil',
    '@noble/ciphers',
    '@openzeppelin/contracts',
    '@solana-program/system',
    '@solana-program/token',
    '@types/markdown-it',
    '@walletconnect/sign-client',
    'markdown-it',
  ],
}
export default config
