import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'

export default defineConfig({
  resolve: {
    alias: { '@': fileURLToPath(new URL('src', import.meta.url)) },
    extensions: ['.web.ts', '.web.tsx', '.ts', '.tsx', '.js'],
  },
  test: {
    include: ['{src,sandbox}/**/*.test.ts'],
    // `npm test` runs all checks at the same time, and some tests start processes.
    testTimeout: 120_000,
    hookTimeout: 120_000,
    setupFiles: 'tests/node.ts',
    // UNTIL WalletConnect's client awaits its handlers for the end of a session or pairing: when both sides end it at the same
    // time, a handler fails with an unhandled rejection.
    onUnhandledError: ({ stack = '' }) => !/on(Session|Pairing)DeleteRequest/.test(stack),
    reporters: ['default', 'json'],
    outputFile: { json: 'test-results/unit.json' },
  },
})
