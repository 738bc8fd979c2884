/**
 * The texts that iOS shows when the app asks for a permission, by Apple's names of the languages. The app never asks for the
 * location. The App Store wants a text for it, because the push library could ask.
 */
export const permissions = {
  en: {
    NSCameraUsageDescription: 'The camera reads QR codes of addresses and connections, and takes your profile picture.',
    NSFaceIDUsageDescription: 'Face ID unlocks your wallet and confirms what you send.',
    NSLocationWhenInUseUsageDescription: 'The app does not use your location. You are never asked for it.',
    NSMicrophoneUsageDescription: 'The microphone records the sound of videos that you take for a website.',
    NSPhotoLibraryUsageDescription: 'Choose one of your photos as your profile picture.',
    NSPhotoLibraryAddUsageDescription: 'Pictures that you save go to your photos.',
  },
  vi: {
    NSCameraUsageDescription: 'Máy ảnh quét mã QR của địa chỉ và kết nối, và chụp ảnh đại diện của bạn.',
    NSFaceIDUsageDescription: 'Face ID mở khóa ví và xác nhận những gì bạn gửi.',
    NSLocationWhenInUseUsageDescription: 'Ứng dụng không sử dụng vị trí của bạn. Bạn sẽ không bao giờ được hỏi về vị trí.',
    NSMicrophoneUsageDescription: 'Micrô ghi âm thanh của video bạn quay cho một trang web.',
    NSPhotoLibraryUsageDescription: 'Chọn một ảnh của bạn làm ảnh đại diện.',
    NSPhotoLibraryAddUsageDescription: 'Ảnh mà bạn lưu sẽ được thêm vào thư viện ảnh.',
  },
  'zh-Hans': {
    NSCameraUsageDescription: '相机用于扫描地址和连接的二维码，以及拍摄您的头像。',
    NSFaceIDUsageDescription: '面容 ID 用于解锁钱包并确认您的转账。',
    NSLocationWhenInUseUsageDescription: '本应用不使用您的位置信息，也绝不会向您请求此权限。',
    NSMicrophoneUsageDescription: '麦克风用于录制您为网站拍摄的视频的声音。',
    NSPhotoLibraryUsageDescription: '从您的照片中选择一张作为头像。',
    NSPhotoLibraryAddUsageDescription: '您保存的图片会存入照片图库。',
  },
  'zh-Hant': {
    NSCameraUsageDescription: '相機用於掃描地址和連線的 QR 碼，以及拍攝您的大頭貼照。',
    NSFaceIDUsageDescription: 'Face ID 用於解鎖錢包並確認您的轉帳。',
    NSLocationWhenInUseUsageDescription: '本應用程式不使用您的位置資訊，也絕不會向您要求此權限。',
    NSMicrophoneUsageDescription: '麥克風用於錄製您為網站拍攝的影片的聲音。',
    NSPhotoLibraryUsageDescription: '從您的照片中選擇一張作為大頭貼照。',
    NSPhotoLibraryAddUsageDescription: '您儲存的圖片會加入照片圖庫。',
  },
  ko: {
    NSCameraUsageDescription: '카메라로 주소와 연결의 QR 코드를 스캔하고 프로필 사진을 찍습니다.',
    NSFaceIDUsageDescription: 'Face ID로 지갑의 잠금을 해제하고 보내기를 확인합니다.',
    NSLocationWhenInUseUsageDescription: '이 앱은 사용자의 위치를 사용하지 않으며, 위치 권한을 요청하지 않습니다.',
    NSMicrophoneUsageDescription: '마이크로 웹사이트에 올릴 동영상의 소리를 녹음합니다.',
    NSPhotoLibraryUsageDescription: '내 사진 중 하나를 프로필 사진으로 선택합니다.',
    NSPhotoLibraryAddUsageDescription: '저장한 이미지는 사진 보관함에 추가됩니다.',
  },
  ja: {
    NSCameraUsageDescription: 'アドレスや接続のQRコードの読み取りと、プロフィール画像の撮影にカメラを使用します。',
    NSFaceIDUsageDescription: 'ウォレットのロック解除と送信内容の確認にFace IDを使用します。',
    NSLocationWhenInUseUsageDescription: 'このアプリは位置情報を使用しません。許可を求めることもありません。',
    NSMicrophoneUsageDescription: 'ウェブサイト用に撮影する動画の音声の録音にマイクを使用します。',
    NSPhotoLibraryUsageDescription: '写真の中からプロフィール画像を選択します。',
    NSPhotoLibraryAddUsageDescription: '保存した画像は「写真」に追加されます。',
  },
  ru: {
    NSCameraUsageDescription: 'Камера сканирует QR-коды адресов и подключений и снимает фото профиля.',
    NSFaceIDUsageDescription: 'Face ID разблокирует кошелек и подтверждает отправку.',
    NSLocationWhenInUseUsageDescription: 'Приложение не использует вашу геопозицию и никогда не запрашивает ее.',
    NSMicrophoneUsageDescription: 'Микрофон записывает звук видео, которые вы снимаете для сайта.',
    NSPhotoLibraryUsageDescription: 'Выберите одну из своих фотографий для профиля.',
    NSPhotoLibraryAddUsageDescription: 'Изображения, которые вы сохраняете, попадут в «Фото».',
  },
  es: {
    NSCameraUsageDescription: 'La cámara escanea códigos QR de direcciones y conexiones, y toma tu foto de perfil.',
    NSFaceIDUsageDescription: 'Face ID desbloquea tu billetera y confirma lo que envías.',
    NSLocationWhenInUseUsageDescription: 'La aplicación no usa tu ubicación y nunca te la pedirá.',
    NSMicrophoneUsageDescription: 'El micrófono registra el sonido de los videos que grabas para un sitio web.',
    NSPhotoLibraryUsageDescription: 'Elige una de tus fotos como foto de perfil.',
    NSPhotoLibraryAddUsageDescription: 'Las imágenes que guardes se añadirán a tus fotos.',
  },
  pt: {
    NSCameraUsageDescription: 'A câmera escaneia códigos QR de endereços e conexões e tira sua foto de perfil.',
    NSFaceIDUsageDescription: 'O Face ID desbloqueia sua carteira e confirma o que você envia.',
    NSLocationWhenInUseUsageDescription: 'O aplicativo não usa sua localização e nunca vai pedi-la.',
    NSMicrophoneUsageDescription: 'O microfone grava o som dos vídeos que você faz para um site.',
    NSPhotoLibraryUsageDescription: 'Escolha uma das suas fotos como foto de perfil.',
    NSPhotoLibraryAddUsageDescription: 'As imagens que você salvar irão para as suas fotos.',
  },
}
