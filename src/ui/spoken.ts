import { currentLanguage, type Language } from '@/i18n/language'

/** What a screen reader says where the eye has an icon alone. */
const words: Record<Language, Record<'back' | 'clear' | 'show' | 'hide' | 'loading' | 'picture' | 'options', string>> = {
  en: {
    back: 'Back',
    clear: 'Clear text',
    show: 'Show text',
    hide: 'Hide text',
    loading: 'Loading',
    picture: 'Picture',
    options: 'Options',
  },
  vi: {
    back: 'Quay lại',
    clear: 'Xóa nội dung',
    show: 'Hiện nội dung',
    hide: 'Ẩn nội dung',
    loading: 'Đang tải',
    picture: 'Hình ảnh',
    options: 'Tùy chọn',
  },
  zh: {
    back: '返回',
    clear: '清除文本',
    show: '显示文本',
    hide: '隐藏文本',
    loading: '正在加载',
    picture: '图片',
    options: '选项',
  },
  ko: {
    back: '뒤로',
    clear: '텍스트 지우기',
    show: '텍스트 표시',
    hide: '텍스트 숨기기',
    loading: '로딩 중',
    picture: '사진',
    options: '옵션',
  },
  ja: {
    back: '戻る',
    clear: 'テキストを消去',
    show: 'テキストを表示',
    hide: 'テキストを隠す',
    loading: '読み込み中',
    picture: '画像',
    options: 'オプション',
  },
  ru: {
    back: 'Назад',
    clear: 'Очистить текст',
    show: 'Показать текст',
    hide: 'Скрыть текст',
    loading: 'Загрузка',
    picture: 'Изображение',
    options: 'Параметры',
  },
  es: {
    back: 'Atrás',
    clear: 'Borrar texto',
    show: 'Mostrar texto',
    hide: 'Ocultar texto',
    loading: 'Cargando',
    picture: 'Imagen',
    options: 'Opciones',
  },
  pt: {
    back: 'Voltar',
    clear: 'Limpar texto',
    show: 'Mostrar texto',
    hide: 'Ocultar texto',
    loading: 'Carregando',
    picture: 'Imagem',
    options: 'Opções',
  },
}

export const spoken = (word: keyof (typeof words)['en']) => words[currentLanguage()][word]
