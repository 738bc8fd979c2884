// `npm run bench` compares this code with main. `npm run bench -- start` only runs start.bench.ts. ROUNDS=1 is faster, but then
// only the counts are reliable, and not the times.
import '../sandbox/resolve.js'

await import('./main.ts') // Not a static import, because resolve.js must run first.
