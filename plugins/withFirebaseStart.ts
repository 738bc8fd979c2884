import { readFileSync, writeFileSync } from 'node:fs'
import { CodeGenerator, IOSConfig, withDangerousMod, type ConfigPlugin } from 'expo/config-plugins'

/**
 * Starts Firebase on iOS, since its own plugin does not know this form of the AppDelegate. Named behind that one, it comes first: the
 * other finds the work done, and does not warn.
 */
const withFirebaseStart: ConfigPlugin = (config) =>
  withDangerousMod(config, [
    'ios',
    (project) => {
      const file = IOSConfig.Paths.getAppDelegateFilePath(project.modRequest.projectRoot)
      const { contents } = CodeGenerator.mergeContents({
        src: readFileSync(file, 'utf8'),
        newSrc: '    FirebaseApp.configure()',
        tag: 'firebase-start',
        anchor: /let delegate = ReactNativeDelegate\(\)/,
        offset: 0,
        comment: '    //',
      })
      writeFileSync(file, contents)
      return project
    },
  ])
export default withFirebaseStart
