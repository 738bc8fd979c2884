import { toLowerCaseEquals } from '@/lib/address'

/** How the great tokens are counted. No server can change that, nor several together. */
const decimals: Record<number, Record<string, number>> = {
  1: {
    '0xdAC17F958D2ee523a2206206994597C13D831ec7': 6,
    '0xA0b86991c6218b36c1d19D4a2e9Eb0cE3606eB48': 6,
    '0x6B175474E89094C44Da98b954EedeAC495271d0F': 18,
    '0xC02aaA39b223FE8D0A0e5C4F27eAD9083C756Cc2': 18,
    '0x2260FAC5E5542a773Aa44fBCfeDf7C193bc2C599': 8,
    '0xae7ab96520DE3A18E5e111B5EaAb095312D7fE84': 18,
    '0x7f39C581F595B53c5cb19bD0b3f8dA6c935E2Ca0': 18,
    '0x4c9EDD5852cd905f086C759E8383e09bff1E68B3': 18,
    '0x514910771AF9Ca656af840dff83E8264EcF986CA': 18,
    '0x1f9840a85d5aF5bf1D1762F925BDADdC4201F984': 18,
    '0x7Fc66500c84A76Ad7e9c93437bFc5Ac33E2DDaE9': 18,
    '0x95aD61b0a150d79219dCF64E1E6Cc01f0B64C4cE': 18,
    '0x6982508145454Ce325dDbE47a25d4ec3d2311933': 18,
    '0x45804880De22913dAFE09f4980848ECE6EcbAf78': 18,
  },
  10: { '0x94b008aA00579c1307B0EF2c499aD98a8ce58e58': 6, '0x0b2C639c533813f4Aa9D7837CAf62653d097Ff85': 6 },
  56: { '0x55d398326f99059fF775485246999027B3197955': 18, '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d': 18 },
  137: {
    '0xc2132D05D31c914a87C6611C10748AEb04B58e8F': 6,
    '0x3c499c542cEF5E3811e1192ce70d8cC03d5c3359': 6,
    '0x2791Bca1f2de4661ED88A30C99A7a9449Aa84174': 6,
  },
  8453: { '0x833589fCD6eDb6E08f4c7C32D4f71b54bdA02913': 6 },
  42161: { '0xFd086bC7CD5C481DCC9C85ebE478A1C0b69FCbb9': 6, '0xaf88d065e77c8cC2239327C5EDb3A432268e5831': 6 },
  43114: { '0x9702230A8Ea53601f5cD2dc00fDBc13d4dF4A8c7': 6, '0xB97EF9Ef8734C71904D8002F8b6Bc66Dd9c48a6E': 6 },
}

/** Nothing for tokens that the app does not know by itself. */
export function decimalsOf(chainId: number, address = '') {
  return Object.entries(decimals[chainId] ?? {}).find(([token]) => toLowerCaseEquals(token, address))?.[1]
}
export const isGreat = (chainId: number, address?: string) => decimalsOf(chainId, address) !== undefined
