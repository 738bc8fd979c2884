import { cpSync, readFileSync } from 'node:fs'
import { CodeGenerator, withDangerousMod, withMainApplication, type ConfigPlugin } from 'expo/config-plugins'

/** The Java files of these packages are in this folder. */
const packages = ['network.vantorel.sites.SiteViews', 'network.vantorel.keys.OwnerKeys']

const keychain =
  'node_modules/react-native-keychain/android/src/main/java/com/oblador/keychain/cipherStorage/CipherStorageBase.kt'
const takesOwnKeys = 'if (!keyStore.containsAlias(safeAlias)) {'

/**
 * Adds the app's own native code on Android: web views that protect the user from sites, and keys that only biometrics unlock.
 */
const withOwnPackages: ConfigPlugin = (config) => {
  const withCode = withDangerousMod(config, [
    'android',
    (project) => {
      const { projectRoot, platformProjectRoot } = project.modRequest
      if (!readFileSync(`${projectRoot}/${keychain}`, 'utf8').includes(takesOwnKeys))
        throw new Error('The keychain has changed: it may no longer take the keys of OwnerKeys.java.')
      for (const name of packages) {
        const file = `${name.split('.').at(-1)}.java`
        const folder = name.split('.').slice(0, -1).join('/')
        cpSync(`${projectRoot}/plugins/${file}`, `${platformProjectRoot}/app/src/main/java/${folder}/${file}`)
      }
      return project
    },
  ])
  return withMainApplication(withCode, (project) => {
    project.modResults.contents = CodeGenerator.mergeContents({
      src: project.modResults.contents,
      newSrc: packages.map((name) => `          add(${name}())`).join('\n'),
      tag: 'own-packages',
      anchor: /PackageList\(this\)\.packages\.apply \{/,
      offset: 1,
      comment: '          //',
    }).contents
    return project
  })
}
export default withOwnPackages
