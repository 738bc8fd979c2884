import { CodeGenerator, withMainActivity, type ConfigPlugin } from 'expo/config-plugins'

const onCreate = `    // When the user only returns to the app, Android passes the link that once started it. They have not pressed it again.
    val isBack = savedInstanceState != null ||
      intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (isBack) intent.data = null`

const onNewIntent = `  // If the system has ended the app, Android first restores it with its old link, and then passes the new one here. React Native
  // reads the first link from this intent.
  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`

/**
 * Makes the app open the link that the user has pressed last. By default Android passes it the first link again, even days later.
 */
const withNewestLink: ConfigPlugin = (config) =>
  withMainActivity(config, (project) => {
    const { contents } = CodeGenerator.mergeContents({
      src: project.modResults.contents,
      newSrc: onCreate,
      tag: 'newest-link-at-start',
      anchor: /super\.onCreate\(/,
      offset: 0,
      comment: '    //',
    })
    project.modResults.contents = CodeGenerator.mergeContents({
      src: contents,
      newSrc: onNewIntent,
      tag: 'newest-link-later',
      anchor: /^class MainActivity /,
      offset: 1,
      comment: '  //',
    }).contents
    return project
  })
export default withNewestLink
