import './src/shims'
import { registerRootComponent } from 'expo'
import { App } from './src/app/App'

// Nobody reads them here: this makes the notices of all that the app contains a file of its package.
require('./assets/notices.txt')

const begin = () => registerRootComponent(App)
// A browser notes where in a script something fails or a request comes from. If that happens while the script itself runs, it reads
// all of it a second time, a fifth of the start: so the script has ended before anything begins.
if (process.env.EXPO_OS === 'web') queueMicrotask(begin)
else begin()
