// Stands in for @walletconnect/pay.
export const WalletConnectPay = { isAvailable: () => false }
