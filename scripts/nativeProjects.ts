// Generates the native projects of a flavour, and checks that they contain what phones and stores require:
// `npx node scripts/nativeProjects.ts prod`. It writes to `dist.native`, so your own android and ios folders do not change.
import { execFileSync } from 'node:child_process'
import { copyFileSync, cpSync, globSync, mkdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs'
import { join } from 'node:path'
import { buildEnvironment } from '../sandbox/app.ts'

const flavour = process.argv[2]!
const isProduction = flavour === 'prod'
const root = process.cwd()
const folder = `dist.native/${flavour}`
const env: NodeJS.ProcessEnv = { ...buildEnvironment(), APP_FLAVOUR: flavour, APPLE_TEAM_ID: 'TEAM012345' }

rmSync(folder, { recursive: true, force: true })
mkdirSync(folder, { recursive: true })
for (const name of ['app.config.ts', 'assets', 'config', 'index.ts', 'node_modules', 'plugins', 'src'])
  symlinkSync(join(root, name), `${folder}/${name}`)
copyFileSync('package.json', `${folder}/package.json`) // A copy, because Expo changes this file.
process.chdir(folder)

const run = (command: string) => execFileSync(command.split(' ')[0]!, command.split(' ').slice(1), { env, stdio: 'inherit' })
if (isProduction) {
  const folders = '--key-output-directory key --certificate-output-directory certificate'
  run(`expo-updates codesigning:generate ${folders} --certificate-validity-duration-years 1 --certificate-common-name Test`)
  env.UPDATE_CERTIFICATE = 'certificate/certificate.pem'
}
run('expo prebuild --no-install')
// A second prebuild without --clean must change nothing, because lines that a plugin inserts twice do not compile. The diff
// ignores the device family of the push extension: Expo only sets it in the second run, and it makes no difference on phones.
cpSync('android', 'first/android', { recursive: true })
cpSync('ios', 'first/ios', { recursive: true })
run('expo prebuild --no-install --no-clean')
for (const name of ['android', 'ios']) run(`git diff --no-index -I TARGETED_DEVICE_FAMILY first/${name} ${name}`)

/** What each matching file must contain. */
const marks: [files: string, mark: RegExp][] = [
  [
    'ios/*.xcodeproj/project.pbxproj',
    /^(?!.*(DEVELOPMENT_TEAM|DevelopmentTeam) = undefined).*buildPhases = \(\s+\w+ \/\* Copy Files \*\//s,
  ],
  ['ios/*/Info.plist', /<key>NSLocationWhenInUseUsageDescription</],
  ['ios/*/Supporting/*.lproj/InfoPlist.strings', /^"NSLocationWhenInUseUsageDescription" = "..+";$/m],
  ['ios/.xcode.env', new RegExp(`^export APP_FLAVOUR=${flavour} PATH=.*NODE_BINARY=\\$\\(command -v node\\)$`, 'ms')],
  ['ios/Podfile', /^ENV\['PATH'\] = .*node_modules.*require File/ms],
  ['android/settings.gradle', /^pluginManagement \{\s.*GradleException\("The build needs Node /s],
  ['android/build.gradle', new RegExp(`environment\\("APP_FLAVOUR", "${flavour}"\\)`)],
  ['android/app/build.gradle', new RegExp(`^react \\{\\n.*\\n\\s+nodeExecutableAndArgs = .*APP_FLAVOUR='${flavour}'`, 'm')],
  [
    'android/app/src/main/AndroidManifest.xml',
    /READ_MEDIA_IMAGES" tools:node="remove".*READ_MEDIA_VISUAL_USER_SELECTED" tools:node="remove"/s,
  ],
]
if (isProduction)
  marks.push(
    ['ios/*/Supporting/Expo.plist', /<key>EXUpdatesCodeSigningCertificate<.*BEGIN CERTIFICATE/s],
    ['android/app/src/main/AndroidManifest.xml', /CODE_SIGNING_CERTIFICATE" android:value="-----BEGIN CERTIFICATE/],
  )

for (const [name, mark] of marks) {
  const files = globSync(name)
  for (const file of files.length ? files : [name]) {
    if (files.length && mark.test(readFileSync(file, 'utf8'))) continue
    console.error(`${file} lacks ${mark}`)
    process.exitCode = 1
  }
}
