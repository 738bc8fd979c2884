/** The kinds of the short messages at the bottom of the screen. The last three follow a transaction. */
export const ToastTypes = {
  WARNING: 'WARNING',
  ERROR: 'ERROR',
  SUCCESS: 'SUCCESS',
  NEUTRAL: 'NEUTRAL',
  TRANSACTION_PENDING: 'TRANSACTION_PENDING',
  TRANSACTION_COMPLETED: 'TRANSACTION_COMPLETED',
  TRANSACTION_FAILED: 'TRANSACTION_FAILED',
} as const
export type ToastTypes = (typeof ToastTypes)[keyof typeof ToastTypes]
