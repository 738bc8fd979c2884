import './src/shims'
import { registerRootComponent } from 'expo'
import { App } from './src/app/App'

// Makes Metro include the licence notices in the app, although no code reads them.
require('./assets/notices.txt')

const begin = () => registerRootComponent(App)
// In a browser, the app starts only after this script has run to its end. If an error or a request occurs while a script still
// runs, the browser parses the whole script a second time to record the line. That took a fifth of the start.
if (process.env.EXPO_OS === 'web') queueMicrotask(begin)
else begin()
