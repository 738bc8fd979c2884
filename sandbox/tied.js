// `node tied.js <command>`: ends with the process that spawned it (with 'ipc'), even when that one is killed hard.
import { spawn } from 'node:child_process'

const [command, ...args] = process.argv.slice(2)
const child = spawn(command, args, { stdio: ['inherit', 'inherit', 'inherit', 'ipc'] })
for (const signal of ['disconnect', 'SIGTERM', 'SIGINT', 'SIGHUP']) process.on(signal, () => child.kill())
child.on('exit', (code) => process.exit(code ?? 1))
