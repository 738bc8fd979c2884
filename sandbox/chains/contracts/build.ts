// `npx node sandbox/chains/contracts/build.ts` compiles Contracts.sol into contracts.json. With `--check` it only checks that
// contracts.json is up to date.
import { readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { isDeepStrictEqual } from 'node:util'
import solc from 'solc'

const { resolve } = createRequire(import.meta.url)
const source = new URL('Contracts.sol', import.meta.url)
const target = new URL('contracts.json', import.meta.url)

const input = {
  language: 'Solidity',
  sources: { Contracts: { content: readFileSync(source, 'utf8') } },
  settings: {
    evmVersion: 'cancun',
    optimizer: { enabled: true },
    // Without this metadata, the same source compiles to the same bytes on every machine.
    metadata: { bytecodeHash: 'none', appendCBOR: false },
    outputSelection: { Contracts: { '*': ['abi', 'evm.deployedBytecode.object'] } },
  },
}
const readImport = (name: string) => ({ contents: readFileSync(resolve(name), 'utf8') })
const { errors = [], contracts } = JSON.parse(solc.compile(JSON.stringify(input), { import: readImport }))
if (errors.length) throw new Error(errors.map((error: { formattedMessage: string }) => error.formattedMessage).join('\n'))

const built = Object.fromEntries(
  Object.entries<any>(contracts.Contracts).map(([name, { abi, evm }]) => [
    name,
    { abi, code: `0x${evm.deployedBytecode.object}` },
  ]),
)
if (!process.argv.includes('--check')) writeFileSync(target, JSON.stringify(built))
else if (!isDeepStrictEqual(JSON.parse(readFileSync(target, 'utf8')), built)) {
  console.error('contracts.json does not fit Contracts.sol: run npx node sandbox/chains/contracts/build.ts')
  process.exit(1)
}
