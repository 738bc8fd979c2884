import { withMainActivity, type ConfigPlugin } from 'expo/config-plugins'

const anchor = '    super.onCreate(null)\n  }\n'

const code = `    // Whoever comes back to the app has not pressed again on the link that once started it.
    val isBack = savedInstanceState != null || intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (isBack) intent.data = null
${anchor}
  // Where the system had ended the app, this is the link that starts it.
  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`

/** Opens the link that the user has pressed last. Android by itself hands over the first one again, days later too. */
const withNewestLink: ConfigPlugin = (config) =>
  withMainActivity(config, (project) => {
    const { contents } = project.modResults
    if (!contents.includes(anchor)) throw new Error('MainActivity.kt has changed: no place for the newest link.')
    project.modResults.contents = contents.replace(anchor, code).replace('\nimport ', '\nimport android.content.Intent\nimport ')
    return project
  })
export default withNewestLink
