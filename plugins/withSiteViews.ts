import { cpSync } from 'node:fs'
import { withDangerousMod, withMainApplication, type ConfigPlugin } from 'expo/config-plugins'

const anchor = 'PackageList(this).packages.apply {\n'

/** Gives the app for Android web views of its own kind, in the place of the library's. */
const withSiteViews: ConfigPlugin = (config) => {
  const withCode = withDangerousMod(config, [
    'android',
    (project) => {
      const { projectRoot, platformProjectRoot } = project.modRequest
      cpSync(
        `${projectRoot}/plugins/SiteViews.java`,
        `${platformProjectRoot}/app/src/main/java/network/vantorel/sites/SiteViews.java`,
      )
      return project
    },
  ])
  return withMainApplication(withCode, (project) => {
    const { contents } = project.modResults
    if (!contents.includes(anchor)) throw new Error('MainApplication.kt has changed: no place for the web views of sites.')
    project.modResults.contents = contents.replace(anchor, `${anchor}          add(network.vantorel.sites.SiteViews())\n`)
    return project
  })
}
export default withSiteViews
