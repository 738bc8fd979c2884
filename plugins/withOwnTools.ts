import { readFileSync, writeFileSync } from 'node:fs'
import {
  CodeGenerator,
  withAppBuildGradle,
  withDangerousMod,
  withPodfile,
  withProjectBuildGradle,
  withSettingsGradle,
  type ConfigPlugin,
} from 'expo/config-plugins'

/** Adds lines after the anchor, or at the start of the file. Expo marks them, so a second prebuild replaces them. */
const insert = (src: string, newSrc: string, anchor?: RegExp, comment = '//') =>
  CodeGenerator.mergeContents({ src, newSrc, tag: 'own-tools', anchor: anchor ?? /^/, offset: anchor ? 1 : 0, comment }).contents

const nodeCheck = `  // Android Studio uses the Node of the system, which may be too old.
  def readsTypes = providers.exec { commandLine("node", "--print", "!!process.features.typescript") }.standardOutput.asText.get()
  if (readsTypes.trim() != "true") throw new GradleException("The build needs Node 22.18 or newer.")`

/**
 * Xcode and Gradle evaluate app.config.ts again, to compute the runtime version that over-the-air updates must match. This plugin
 * passes them the flavour of the project. It also makes sure that their Node can read TypeScript, because an older one would only
 * print a warning and compute a wrong version. Xcode gets the Node in node_modules. Gradle uses the system's Node, and the build
 * stops if that is too old.
 */
const withOwnTools: ConfigPlugin<{ flavour: string }> = (original, { flavour }) => {
  let config = withDangerousMod(original, [
    'ios',
    (project) => {
      const file = `${project.modRequest.platformProjectRoot}/.xcode.env`
      const lines = `export APP_FLAVOUR=${flavour} PATH="$PODS_ROOT/../../node_modules/.bin:$PATH"`
      writeFileSync(file, insert(readFileSync(file, 'utf8'), lines, undefined, '#'))
      return project
    },
  ])
  config = withPodfile(config, (project) => {
    const lines = `ENV['PATH'] = "#{__dir__}/../node_modules/.bin:#{ENV['PATH']}"`
    project.modResults.contents = insert(project.modResults.contents, lines, undefined, '#')
    return project
  })
  config = withSettingsGradle(config, (project) => {
    project.modResults.contents = insert(project.modResults.contents, nodeCheck, /^pluginManagement \{/)
    return project
  })
  config = withProjectBuildGradle(config, (project) => {
    const lines = `subprojects { tasks.withType(Exec).configureEach { environment("APP_FLAVOUR", "${flavour}") } }`
    project.modResults.contents = insert(project.modResults.contents, lines, /^apply plugin: "com.facebook.react.rootproject"/)
    return project
  })
  return withAppBuildGradle(config, (project) => {
    const lines = `    nodeExecutableAndArgs = ["node", "--import", "data:text/javascript,process.env.APP_FLAVOUR='${flavour}'"]`
    project.modResults.contents = insert(project.modResults.contents, lines, /^react \{/)
    return project
  })
}
export default withOwnTools
