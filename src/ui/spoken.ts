import { currentLanguage, type Language } from '@/i18n/language'

/** What a screen reader says where the eye has an icon alone. */
const words: Record<Language, Record<'back' | 'clear' | 'erase' | 'show' | 'hide' | 'loading', string>> = {
  en: { back: 'Back', clear: 'Clear text', erase: 'Delete', show: 'Show text', hide: 'Hide text', loading: 'Loading' },
  vi: { back: 'Quay lại', clear: 'Xóa nội dung', erase: 'Xóa', show: 'Hiện nội dung', hide: 'Ẩn nội dung', loading: 'Đang tải' },
  zh: { back: '返回', clear: '清除文本', erase: '删除', show: '显示文本', hide: '隐藏文本', loading: '正在加载' },
  ko: { back: '뒤로', clear: '텍스트 지우기', erase: '삭제', show: '텍스트 표시', hide: '텍스트 숨기기', loading: '로딩 중' },
  ja: {
    back: '戻る',
    clear: 'テキストを消去',
    erase: '削除',
    show: 'テキストを表示',
    hide: 'テキストを隠す',
    loading: '読み込み中',
  },
  ru: {
    back: 'Назад',
    clear: 'Очистить текст',
    erase: 'Удалить',
    show: 'Показать текст',
    hide: 'Скрыть текст',
    loading: 'Загрузка',
  },
  es: {
    back: 'Atrás',
    clear: 'Borrar texto',
    erase: 'Borrar',
    show: 'Mostrar texto',
    hide: 'Ocultar texto',
    loading: 'Cargando',
  },
  pt: {
    back: 'Voltar',
    clear: 'Limpar texto',
    erase: 'Apagar',
    show: 'Mostrar texto',
    hide: 'Ocultar texto',
    loading: 'Carregando',
  },
}

export const spoken = (word: keyof (typeof words)['en']) => words[currentLanguage()][word]
