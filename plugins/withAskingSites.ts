import { cpSync } from 'node:fs'
import { withDangerousMod, withMainApplication, type ConfigPlugin } from 'expo/config-plugins'

const anchor = 'PackageList(this).packages.apply {\n'

/** Has Android's web views ask before a site sees through the camera. */
const withAskingSites: ConfigPlugin = (config) => {
  const withCode = withDangerousMod(config, [
    'android',
    (project) => {
      const { projectRoot, platformProjectRoot } = project.modRequest
      cpSync(
        `${projectRoot}/plugins/AskingSites.java`,
        `${platformProjectRoot}/app/src/main/java/network/vantorel/sites/AskingSites.java`,
      )
      return project
    },
  ])
  return withMainApplication(withCode, (project) => {
    const { contents } = project.modResults
    if (!contents.includes(anchor)) throw new Error('MainApplication.kt has changed: no place for the web views that ask.')
    project.modResults.contents = contents.replace(anchor, `${anchor}          add(network.vantorel.sites.AskingSites())\n`)
    return project
  })
}
export default withAskingSites
