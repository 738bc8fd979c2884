import { Images } from './Images'
import { Pictures } from './Pictures'

export const Samples = () => <Pictures of={Images} />
