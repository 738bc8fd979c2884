// `node tied.js <command>` runs a command that ends when the parent process does, even after a SIGKILL. The parent must spawn this
// script with an 'ipc' channel, which disconnects when the parent ends.
import { spawn } from 'node:child_process'

const [command, ...args] = process.argv.slice(2)
const child = spawn(command, args, { stdio: ['inherit', 'inherit', 'inherit', 'ipc'] })
for (const signal of ['disconnect', 'SIGTERM', 'SIGINT', 'SIGHUP']) process.on(signal, () => child.kill())
child.on('exit', (code) => process.exit(code ?? 1))
