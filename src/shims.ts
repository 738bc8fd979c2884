// Polyfills: browser APIs that libraries need and the phone's JavaScript engine lacks. Loaded before everything else.
import * as NetInfo from '@react-native-community/netinfo'
import * as Application from 'expo-application'
import { Linking, Platform } from 'react-native'
import { install } from 'react-native-quick-crypto'

install() // globalThis.crypto with subtle, and Buffer
Object.assign(globalThis, { Application, Linking, NetInfo, Platform }) // WalletConnect reads these globals.
