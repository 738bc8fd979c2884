import { readFileSync, writeFileSync } from 'node:fs'
import { IOSConfig, withDangerousMod, type ConfigPlugin } from 'expo/config-plugins'

const anchor = 'let delegate = ReactNativeDelegate()'

/**
 * Starts Firebase on iOS, since its own plugin does not know this form of the AppDelegate. Named behind that one, it comes first: the
 * other finds the work done, and does not warn.
 */
const withFirebaseStart: ConfigPlugin = (config) =>
  withDangerousMod(config, [
    'ios',
    (project) => {
      const file = IOSConfig.Paths.getAppDelegateFilePath(project.modRequest.projectRoot)
      const contents = readFileSync(file, 'utf8')
      if (!contents.includes(anchor)) throw new Error('AppDelegate.swift has changed: no place for the start of Firebase.')
      writeFileSync(file, contents.replace(anchor, `FirebaseApp.configure()\n    ${anchor}`))
      return project
    },
  ])
export default withFirebaseStart
