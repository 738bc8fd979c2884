import { AndroidConfig, CodeGenerator, withMainActivity, type ConfigPlugin } from 'expo/config-plugins'

const code = `    // An app that may draw over others could write its own address over the one that is about to be paid.
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S) window.setHideOverlayWindows(true)`

/** Makes Android hide the windows that other apps draw over this one. Needs Android 12. */
const withoutOverlays: ConfigPlugin = (config) =>
  withMainActivity(AndroidConfig.Permissions.withPermissions(config, ['android.permission.HIDE_OVERLAY_WINDOWS']), (project) => {
    project.modResults.contents = CodeGenerator.mergeContents({
      src: project.modResults.contents,
      newSrc: code,
      tag: 'without-overlays',
      anchor: /super\.onCreate\(/,
      offset: 0,
      comment: '    //',
    }).contents
    return project
  })
export default withoutOverlays
