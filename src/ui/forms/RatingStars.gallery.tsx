import { RatingStars } from './RatingStars'

export const Samples = () => [0, 3.2, 5].map((rating) => <RatingStars key={rating} ratingNumber={rating} />)
