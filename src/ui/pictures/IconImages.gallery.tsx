import { IconImages } from './IconImages'
import { Pictures } from './Pictures'

export const Samples = () => <Pictures of={IconImages} />
