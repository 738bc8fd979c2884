import { Image } from 'expo-image'
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { launchCameraAsync, launchImageLibraryAsync, requestCameraPermissionsAsync } from 'expo-image-picker'
import { Asset, AssetField, getPermissionsAsync, MediaType, Query, requestPermissionsAsync } from 'expo-media-library'
import { shareAsync } from 'expo-sharing'
import { Platform, Share } from 'react-native'
import type { Photos } from './photos.types'

const LARGEST = 1024

/** Upright, and the first moment of one that moves: that Android draws only from its address. */
async function draw(uri: string, limits?: { maxWidth: number; maxHeight: number }) {
  const picture = await Image.loadAsync(uri, limits)
  const source = Platform.OS === 'android' && picture.isAnimated ? uri : picture
  return ImageManipulator.manipulate(source).renderAsync()
}

export const photos: Photos = {
  async access(asks) {
    if (Platform.OS === 'android') return 'picker'
    const { granted, canAskAgain } = await (asks ? requestPermissionsAsync : getPermissionsAsync)(false, ['photo'])
    return granted ? 'granted' : canAskAgain ? 'denied' : 'never_ask_again'
  },
  async list(start, count) {
    const pictures = new Query().eq(AssetField.MEDIA_TYPE, MediaType.IMAGE)
    const newestFirst = pictures.orderBy({ key: AssetField.CREATION_TIME, ascending: false })
    return (await newestFirst.offset(start).limit(count).exe()).map(({ id }) => id) // The system takes an id for an address.
  },
  async pick() {
    const { assets } = await launchImageLibraryAsync({ mediaTypes: 'images', quality: 1 })
    return assets?.[0]?.uri
  },
  async take() {
    if (!(await requestCameraPermissionsAsync()).granted) return undefined
    const { assets } = await launchCameraAsync({ mediaTypes: 'images', quality: 1 })
    return assets?.[0]?.uri
  },
  async cut(uri, { x, y, width, height }) {
    const upright = await draw(uri, { maxWidth: 4 * LARGEST, maxHeight: 4 * LARGEST })
    const part = ImageManipulator.manipulate(upright).crop({
      originX: Math.floor(x * upright.width),
      originY: Math.floor(y * upright.height),
      width: Math.floor(width * upright.width),
      height: Math.floor(height * upright.height),
    })
    const small = width * upright.width > LARGEST ? part.resize({ width: LARGEST, height: LARGEST }) : part
    return (await (await small.renderAsync()).saveAsync({ format: SaveFormat.PNG })).uri
  },
  // A PNG, whatever it came as. The system clears the file away.
  async load(url) {
    return (await (await draw(url)).saveAsync({ format: SaveFormat.PNG })).uri
  },
  async save(file) {
    // From Android 11 on an app adds pictures without asking, and from 13 on nobody could say yes.
    const asksFirst = Platform.OS === 'ios' || Number(Platform.Version) <= 29
    const isAllowed = !asksFirst || (await requestPermissionsAsync(true, ['photo'])).granted
    // An iPhone asks once: from then on nothing at all would happen.
    if (!isAllowed && Platform.OS === 'ios') throw new Error('Photos are not allowed')
    if (isAllowed) await Asset.create(file)
    return isAllowed
  },
  async share(file) {
    if (Platform.OS === 'ios') return (await Share.share({ url: file })).action !== Share.dismissedAction
    await shareAsync(file, { mimeType: 'image/png' }) // Android does not say what became of it.
    return true
  },
}
