import { withXcodeProject, type ConfigPlugin } from 'expo/config-plugins'

/**
 * Makes Xcode copy the push service's extension into the app as its first build phase. If that came after Firebase's script phase,
 * which CocoaPods adds, the build would fail with a dependency cycle.
 */
const withExtensionFirst: ConfigPlugin = (config) =>
  withXcodeProject(config, (project) => {
    const buildPhases: { comment: string }[] = project.modResults.getFirstTarget().firstTarget.buildPhases
    const index = buildPhases.findIndex(({ comment }) => comment === 'Copy Files')
    if (index < 0) throw new Error('The Xcode project has changed: it copies no extension into the app.')
    buildPhases.unshift(...buildPhases.splice(index, 1))

    // Removes the quotes from the names of the targets. With quotes, onesignal-expo-plugin does not find its extension at a
    // second prebuild, and would add it again. UNTIL the plugin finds it.
    const targets: Record<string, unknown> = project.modResults.pbxNativeTargetSection()
    for (const [key, name] of Object.entries(targets)) if (typeof name === 'string') targets[key] = name.replaceAll('"', '')
    return project
  })
export default withExtensionFirst
