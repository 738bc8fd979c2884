import { readFileSync, writeFileSync } from 'node:fs'
import {
  withAppBuildGradle,
  withDangerousMod,
  withPodfile,
  withProjectBuildGradle,
  withSettingsGradle,
  type ConfigPlugin,
} from 'expo/config-plugins'

/** Adds lines behind the first place of the anchor, or in front of everything. */
function insert(file: string, contents: string, lines: string, anchor = '') {
  if (!contents.includes(anchor)) throw new Error(`${file} has changed: no place for the Node and the flavour of the build.`)
  return contents.replace(anchor, () => anchor + lines)
}

const nodeCheck = `
  // Android Studio runs the system's Node.
  def readsTypes = providers.exec { commandLine("node", "--print", "!!process.features.typescript") }.standardOutput.asText.get()
  if (readsTypes.trim() != "true") throw new GradleException("The build needs Node 22.18 or newer.")
`

/**
 * Xcode and Gradle read app.config.ts again, for the version that new code must fit to. Here they learn for which flavour the project
 * was made, whoever starts them. A Node that cannot read the file's types gives another version, and only warns: Xcode runs the
 * project's own, Gradle stops.
 */
const withOwnTools: ConfigPlugin<{ flavour: string }> = (given, { flavour }) => {
  let config = withDangerousMod(given, [
    'ios',
    (project) => {
      const file = `${project.modRequest.platformProjectRoot}/.xcode.env`
      const lines = `export APP_FLAVOUR=${flavour} PATH="$PODS_ROOT/../../node_modules/.bin:$PATH"\n`
      writeFileSync(file, insert(file, readFileSync(file, 'utf8'), lines))
      return project
    },
  ])
  config = withPodfile(config, (project) => {
    const lines = `ENV['PATH'] = "#{__dir__}/../node_modules/.bin:#{ENV['PATH']}"\n`
    project.modResults.contents = insert('Podfile', project.modResults.contents, lines)
    return project
  })
  config = withSettingsGradle(config, (project) => {
    project.modResults.contents = insert('settings.gradle', project.modResults.contents, nodeCheck, 'pluginManagement {')
    return project
  })
  config = withProjectBuildGradle(config, (project) => {
    const lines = `\nsubprojects { tasks.withType(Exec).configureEach { environment("APP_FLAVOUR", "${flavour}") } }\n`
    project.modResults.contents += lines
    return project
  })
  return withAppBuildGradle(config, (project) => {
    const lines = `\n    nodeExecutableAndArgs = ["node", "--import", "data:text/javascript,process.env.APP_FLAVOUR='${flavour}'"]`
    project.modResults.contents = insert('app/build.gradle', project.modResults.contents, lines, '\nreact {')
    return project
  })
}
export default withOwnTools
