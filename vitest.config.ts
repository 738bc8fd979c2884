import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'

export default defineConfig({
  resolve: {
    alias: { '@': fileURLToPath(new URL('src', import.meta.url)) },
    extensions: ['.web.ts', '.web.tsx', '.ts', '.tsx', '.js'],
  },
  test: {
    include: ['{src,sandbox}/**/*.test.ts'],
    // All checks run at once, and some start processes.
    testTimeout: 120_000,
    hookTimeout: 120_000,
    setupFiles: 'tests/node.ts',
    // UNTIL the client for dapps awaits its own check of a message that ends a session or a pairing: when both sides do so at once,
    // it fails where nobody hears it.
    onUnhandledError: ({ stack = '' }) => !/on(Session|Pairing)DeleteRequest/.test(stack),
    reporters: ['default', 'json'],
    outputFile: { json: 'test-results/unit.json' },
  },
})
