import { TitleWithSeeAll } from './TitleWithSeeAll'

export const Samples = () => (
  <>
    <TitleWithSeeAll title="Signals" onSeeAllClick={() => {}} />
    <TitleWithSeeAll title="All of them" />
  </>
)
