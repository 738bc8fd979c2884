export type Orientation = { lockToPortrait: () => void; lockToLandscape: () => void }
