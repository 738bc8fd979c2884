// `npm run bench`, or `npm run bench -- size` for the files with that name alone.
import '../sandbox/resolve.js'

process.env.NODE_ENV = 'production' // The store checks itself in development, at many times the cost.
await import('./main.ts') // Only now, when its imports can be found.
