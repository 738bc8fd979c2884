// Writes the licence notices of all packages in the app's builds to assets/notices.txt: `npx node scripts/notices.ts`. Commit that
// file. With --check it writes nothing, and fails if the file is out of date. A package that is not free software is an error.
import { globSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { buildApp, buildForPhone } from '../sandbox/app.ts'

const target = 'assets/notices.txt'
const free = /^(MIT|ISC|0BSD|BSD-[23]-Clause|Apache-2\.0|OFL-1\.1|Unlicense)$/
const read = (path: string) => readFileSync(path, 'utf8').replaceAll('\r', '').trim()

/** The licence texts for packages that name their licence, but do not contain its text. */
const texts: Record<string, (author: string) => string> = {
  MIT: (author) => read('node_modules/react/LICENSE').replace(/Copyright .*/, `Copyright (c) ${author}`),
  'Apache-2.0': () => read('node_modules/@react-native-firebase/app/LICENSE'),
}

function noticeOf(folder: string) {
  const { name, license, author } = JSON.parse(read(`${folder}/package.json`))
  const licences = String(license)
    .split(/[() ]+|AND|OR/)
    .filter(Boolean)
  if (!licences.every((licence) => free.test(licence))) throw new Error(`${name} is not free software: "${license}".`)
  const own = readdirSync(folder).filter((entry) => /^(licen[cs]e|copying|notice)/i.test(entry))
  const text = own.length
    ? own.map((entry) => read(`${folder}/${entry}`)).join('\n\n')
    : texts[license]?.(author?.name ?? author ?? `the authors of ${name}`)
  if (!text) throw new Error(`${name} does not bring the text of its licence, "${license}".`)
  return { name, text }
}

await Promise.all([buildApp(), buildForPhone('android'), buildForPhone('ios')])
// The icons and the font, which are in no source map.
const assetPackages = ['@phosphor-icons/core', '@web3icons/core', '@expo-google-fonts/inter']
const folders = new Set(assetPackages.map((name) => `node_modules/${name}`))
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
