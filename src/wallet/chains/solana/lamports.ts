/** One SOL is 10^9 lamports. */
export const SOL_DECIMALS = 9

/** What a transfer costs, in lamports, where nobody says otherwise. */
export const USUAL_FEE = 5000
