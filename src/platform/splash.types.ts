/** The picture that the system shows while the app starts. It stays until it is told to go. */
export type Splash = { hide: () => void }
