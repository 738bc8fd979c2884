// `npm run bench`, or `npm run bench -- start` for the files with that name alone. ROUNDS=1 has a first look.
import '../sandbox/resolve.js'

await import('./main.ts') // Only now, when its imports can be found.
