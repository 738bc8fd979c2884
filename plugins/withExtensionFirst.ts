import { withXcodeProject, type ConfigPlugin } from 'expo/config-plugins'

/**
 * Copies the push service's extension into the iPhone app before all else. Firebase's script reads what the copying waits for, and
 * comes from CocoaPods: Xcode refuses the two in the other order, as a cycle.
 */
const withExtensionFirst: ConfigPlugin = (config) =>
  withXcodeProject(config, (project) => {
    const buildPhases: { comment: string }[] = project.modResults.getFirstTarget().firstTarget.buildPhases
    const place = buildPhases.findIndex(({ comment }) => comment === 'Copy Files')
    if (place < 0) throw new Error('The Xcode project has changed: it copies no extension into the app.')
    buildPhases.unshift(...buildPhases.splice(place, 1))

    // UNTIL onesignal-expo-plugin finds its target when the name is in quotes: a second prebuild would add the extension again.
    const targets: Record<string, unknown> = project.modResults.pbxNativeTargetSection()
    for (const [key, name] of Object.entries(targets)) if (typeof name === 'string') targets[key] = name.replaceAll('"', '')
    return project
  })
export default withExtensionFirst
