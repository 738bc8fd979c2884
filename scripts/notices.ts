// Writes the notices that travel with the app, one for whatever its builds really hold: `npx node scripts/notices.ts`. Commit what it
// writes. With --check it only says whether that is still true. A package that isn't free software stops it.
import { globSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { buildApp, buildForPhone } from '../sandbox/app.ts'

const target = 'assets/notices.txt'
const free = /^(MIT|ISC|0BSD|BSD-[23]-Clause|Apache-2\.0|OFL-1\.1|Unlicense)$/
const read = (path: string) => readFileSync(path, 'utf8').replaceAll('\r', '').trim()

/** For those that name their licence and do not bring its text. */
const texts: Record<string, (author: string) => string> = {
  MIT: (author) => read('node_modules/react/LICENSE').replace(/Copyright .*/, `Copyright (c) ${author}`),
  'Apache-2.0': () => read('node_modules/@react-native-firebase/app/LICENSE'),
}

function noticeOf(folder: string) {
  const { name, license, author } = JSON.parse(read(`${folder}/package.json`))
  const licences = String(license)
    .split(/[() ]+|AND|OR/)
    .filter(Boolean)
  if (!licences.every((one) => free.test(one))) throw new Error(`${name} is not free software: "${license}".`)
  const own = readdirSync(folder).filter((entry) => /^(licen[cs]e|copying|notice)/i.test(entry))
  const text = own.length
    ? own.map((entry) => read(`${folder}/${entry}`)).join('\n\n')
    : texts[license]?.(author?.name ?? author ?? `the authors of ${name}`)
  if (!text) throw new Error(`${name} does not bring the text of its licence, "${license}".`)
  return { name, text }
}

await Promise.all([buildApp(), buildForPhone('android'), buildForPhone('ios')])
const drawn = ['@phosphor-icons/core', '@web3icons/core', '@expo-google-fonts/inter'] // The icons and the font.
const folders = new Set(drawn.map((name) => `node_modules/${name}`))
for (const file of globSync('dist{,.android,.ios}/_expo/**/*.map')) {
  const sections: { map: { sources: string[] } }[] = JSON.parse(read(file)).sections
  for (const source of sections.flatMap(({ map }) => map.sources)) {
    const folder = /node_modules\/(.*\/node_modules\/)?(@[^/]+\/)?[^/]+/.exec(source)?.[0]
    if (folder) folders.add(folder)
  }
}

const namesOf = new Map<string, Set<string>>()
for (const folder of Array.from(folders).sort()) {
  const { name, text } = noticeOf(folder)
  namesOf.set(text, (namesOf.get(text) ?? new Set()).add(name))
}
const parts = Array.from(namesOf, ([text, names]) => `${Array.from(names).join(', ')}\n\n${text}\n`)
const notices = `Vantorel contains the work of others, under these terms.\n\n${parts.join(`\n${'-'.repeat(80)}\n\n`)}`

if (!process.argv.includes('--check')) writeFileSync(target, notices)
else if (notices !== read(target) + '\n') {
  console.error(`${target} does not name what the app holds: \`npx node scripts/notices.ts\` writes it.`)
  process.exitCode = 1
}
