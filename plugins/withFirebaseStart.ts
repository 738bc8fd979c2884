import { readFileSync, writeFileSync } from 'node:fs'
import { CodeGenerator, IOSConfig, withDangerousMod, type ConfigPlugin } from 'expo/config-plugins'

/**
 * Starts Firebase on iOS. Firebase's own plugin cannot do that, because it looks for a line that Expo's AppDelegate does not
 * have. In app.config.ts this plugin is listed after Firebase's, so Expo applies it first. Firebase's plugin then finds the code
 * in place, and shows no warning.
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
