import { withAppDelegate, type ConfigPlugin } from 'expo/config-plugins'

const anchor = 'let delegate = ReactNativeDelegate()'

/** Starts Firebase on iOS, since its own plugin does not know this form of the AppDelegate and only warns. */
const withFirebaseStart: ConfigPlugin = (config) =>
  withAppDelegate(config, (project) => {
    const { contents } = project.modResults
    if (!contents.includes(anchor)) throw new Error('AppDelegate.swift has changed: no place for the start of Firebase.')
    project.modResults.contents = contents.replace(anchor, `FirebaseApp.configure()\n    ${anchor}`)
    return project
  })
export default withFirebaseStart
