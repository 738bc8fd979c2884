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

/** Adds lines behind the anchor, or in front of everything. A second prebuild finds them by their marks, and replaces them. */
const insert = (src: string, newSrc: string, anchor?: RegExp, comment = '//') =>
  CodeGenerator.mergeContents({ src, newSrc, tag: 'own-tools', anchor: anchor ?? /^/, offset: anchor ? 1 : 0, comment }).contents

const nodeCheck = `  // Android Studio runs the system's Node.
  def readsTypes = providers.exec { commandLine("node", "--print", "!!process.features.typescript") }.standardOutput.asText.get()
  if (readsTypes.trim() != "true") throw new GradleException("The build needs Node 22.18 or newer.")`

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
