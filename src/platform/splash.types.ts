/** The picture that the system shows while the app starts. It stays until `hide` is called. */
export type Splash = { hide: () => void }
