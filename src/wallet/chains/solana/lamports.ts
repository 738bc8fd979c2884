/** One SOL is 10^9 lamports. */
export const SOL_DECIMALS = 9

/** The default fee of a transfer, in lamports. */
export const USUAL_FEE = 5000
