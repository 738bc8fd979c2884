import { AndroidConfig, withMainActivity, type ConfigPlugin } from 'expo/config-plugins'

const anchor = '    super.onCreate(null)\n'

const code = `    // An app that may draw over others could write its own address over the one that is about to be paid.
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S) window.setHideOverlayWindows(true)
${anchor}`

/** While the app is in front, Android hides what other apps draw over it. Older phones, before Android 12, cannot. */
const withoutOverlays: ConfigPlugin = (config) =>
  withMainActivity(AndroidConfig.Permissions.withPermissions(config, ['android.permission.HIDE_OVERLAY_WINDOWS']), (project) => {
    const { contents } = project.modResults
    if (!contents.includes(anchor)) throw new Error('MainActivity.kt has changed: no place to hide what other apps draw.')
    project.modResults.contents = contents.replace(anchor, code)
    return project
  })
export default withoutOverlays
