import { Image } from 'expo-image'
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { Asset, requestPermissionsAsync } from 'expo-media-library'
import { shareAsync } from 'expo-sharing'
import { Platform, Share } from 'react-native'
import type { Photos } from './photos.types'

export const photos: Photos = {
  // A PNG, whatever it came as. The system clears the file away.
  async load(url) {
    const picture = await Image.loadAsync(url)
    const drawn = await ImageManipulator.manipulate(picture).renderAsync()
    return (await drawn.saveAsync({ format: SaveFormat.PNG })).uri
  },
  async save(file) {
    // From Android 10 on an app adds pictures without asking, and from 13 on nobody could say yes.
    const asksFirst = Platform.OS === 'ios' || Number(Platform.Version) <= 28
    if (asksFirst && !(await requestPermissionsAsync(true, ['photo'])).granted) return false
    await Asset.create(file)
    return true
  },
  async share(file) {
    if (Platform.OS === 'ios') return (await Share.share({ url: file })).action !== Share.dismissedAction
    await shareAsync(file, { mimeType: 'image/png' }) // Android does not say what became of it.
    return true
  },
}
