// `npm run bench`, or `npm run bench -- size` for the files with that name alone.
import '../sandbox/resolve.js'

await import('./main.ts') // Only now, when its imports can be found.
