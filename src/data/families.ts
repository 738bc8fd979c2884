import * as general from './general/requests'

/** Every family of requests: one that is missing here is never asked. */
export const families = [general].flatMap((domain) => Object.values(domain))
