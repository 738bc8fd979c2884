/** The chains that the wallet offers to dapps, with their CAIP-2 ids. */
const names: Record<number, string> = {
  1: 'eip155:1',
  56: 'eip155:56',
  137: 'eip155:137',
  1284: 'eip155:1284',
  43114: 'eip155:43114',
  42161: 'eip155:42161',
  2020000000: 'solana:4sGjMW1sUnHzSxGspuhpqLDx6wiyjNtZ',
  2020000001: 'solana:8E9rvCKLFQia2Y35HXjjpWzj8weVo44K',
}
const numbers = new Map(Object.entries(names).map(([chainId, name]) => [name, Number(chainId)]))

/** The CAIP-2 id of a chain. Undefined for a chain that the wallet does not offer to dapps. */
export const caip2IdOf = (chainId = 0): string | undefined => names[chainId]
export const chainIdOf = (name: string) => numbers.get(name)

const families = {
  eip155: {
    // Dapps can require `eth_sign` and `eth_signTransaction` in order to connect. Requests for them are answered as unsupported.
    methods: [
      'personal_sign',
      'eth_sign',
      'eth_signTransaction',
      'eth_signTypedData',
      'eth_signTypedData_v3',
      'eth_signTypedData_v4',
      'eth_sendTransaction',
      'wallet_switchEthereumChain',
    ],
    events: ['accountsChanged', 'chainChanged'],
  },
  solana: { methods: ['solana_signMessage', 'solana_signTransaction'], events: [] },
}
type Family = keyof typeof families

/** The first part of a CAIP-2 id is the same for all chains of a family. */
export const familyOf = (name: string) => name.split(':')[0] as Family

/** The namespace that the wallet offers to a dapp: what the dapp may do on a chain, and the account's address there. */
export const offerOf = (name: string, address: string) => ({
  [familyOf(name)]: { chains: [name], ...families[familyOf(name)], accounts: [`${name}:${address}`] },
})
