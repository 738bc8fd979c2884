// `npm run bench`, or `npm run bench -- start` for the files with that name alone. After ROUNDS=1 only counts say much.
import '../sandbox/resolve.js'

await import('./main.ts') // Only now, when its imports can be found.
