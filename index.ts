import './src/shims'
import { registerRootComponent } from 'expo'
import { App } from './src/app/App'

// Metro packs the licence notices with the app, although the code never reads them.
require('./assets/notices.txt')

const begin = () => registerRootComponent(App)
// In a browser, the app begins only after this script has ended. To record where an error or a request of a running script comes
// from, the browser parses the whole script a second time, which took a fifth of the start.
if (process.env.EXPO_OS === 'web') queueMicrotask(begin)
else begin()
