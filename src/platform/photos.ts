import { Image } from 'expo-image'
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { launchCameraAsync, launchImageLibraryAsync, requestCameraPermissionsAsync } from 'expo-image-picker'
import { Asset, AssetField, getPermissionsAsync, MediaType, Query, requestPermissionsAsync } from 'expo-media-library'
import { shareAsync } from 'expo-sharing'
import { Platform, Share } from 'react-native'
import type { Photos } from './photos.types'

/** The longest side of a cropped picture, in pixels. */
const MAX_SIDE = 1024

/**
 * Renders a picture upright. Of an animated picture it renders the first frame. On Android, ImageManipulator accepts animated
 * pictures only by their URI.
 */
async function render(uri: string, limits?: { maxWidth: number; maxHeight: number }) {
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
    return (await newestFirst.offset(start).limit(count).exe()).map(({ id }) => id) // Image views accept these ids as URIs.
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
    const upright = await render(uri, { maxWidth: 4 * MAX_SIDE, maxHeight: 4 * MAX_SIDE })
    const part = ImageManipulator.manipulate(upright).crop({
      originX: Math.floor(x * upright.width),
      originY: Math.floor(y * upright.height),
      width: Math.floor(width * upright.width),
      height: Math.floor(height * upright.height),
    })
    const small = width * upright.width > MAX_SIDE ? part.resize({ width: MAX_SIDE, height: MAX_SIDE }) : part
    return (await (await small.renderAsync()).saveAsync({ format: SaveFormat.PNG })).uri
  },
  // Converts every format to PNG. The file is in the cache folder, which the system clears.
  async load(url) {
    return (await (await render(url)).saveAsync({ format: SaveFormat.PNG })).uri
  },
  async save(file) {
    // Since Android 11 an app can add pictures without a permission, and since Android 13 this permission is always denied.
    const asksFirst = Platform.OS === 'ios' || Number(Platform.Version) <= 29
    const isAllowed = !asksFirst || (await requestPermissionsAsync(true, ['photo'])).granted
    // iOS asks the user only once. On later attempts nothing would happen, so the caller has to tell the user.
    if (!isAllowed && Platform.OS === 'ios') throw new Error('Photos are not allowed')
    if (isAllowed) await Asset.create(file)
    return isAllowed
  },
  async share(file) {
    if (Platform.OS === 'ios') return (await Share.share({ url: file })).action !== Share.dismissedAction
    await shareAsync(file, { mimeType: 'image/png' }) // Android does not report whether the user has shared it.
    return true
  },
}
