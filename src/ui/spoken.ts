import { currentLanguage, type Language } from '@/i18n/language'

/** What a screen reader says where the eye has an icon alone. */
const words: Record<
  Language,
  Record<
    | 'back'
    | 'clear'
    | 'erase'
    | 'show'
    | 'hide'
    | 'loading'
    | 'picture'
    | 'options'
    | 'paste'
    | 'scan'
    | 'less'
    | 'more'
    | 'help',
    string
  >
> = {
  en: {
    back: 'Back',
    clear: 'Clear text',
    erase: 'Delete',
    show: 'Show text',
    hide: 'Hide text',
    loading: 'Loading',
    picture: 'Picture',
    options: 'Options',
    paste: 'Paste',
    scan: 'Scan',
    less: 'Less',
    more: 'More',
    help: 'What is this?',
  },
  vi: {
    back: 'Quay lại',
    clear: 'Xóa nội dung',
    erase: 'Xóa',
    show: 'Hiện nội dung',
    hide: 'Ẩn nội dung',
    loading: 'Đang tải',
    picture: 'Hình ảnh',
    options: 'Tùy chọn',
    paste: 'Dán',
    scan: 'Quét',
    less: 'Giảm',
    more: 'Tăng',
    help: 'Đây là gì?',
  },
  zh: {
    back: '返回',
    clear: '清除文本',
    erase: '删除',
    show: '显示文本',
    hide: '隐藏文本',
    loading: '正在加载',
    picture: '图片',
    options: '选项',
    paste: '粘贴',
    scan: '扫描',
    less: '减少',
    more: '增加',
    help: '这是什么？',
  },
  ko: {
    back: '뒤로',
    clear: '텍스트 지우기',
    erase: '삭제',
    show: '텍스트 표시',
    hide: '텍스트 숨기기',
    loading: '로딩 중',
    picture: '사진',
    options: '옵션',
    paste: '붙여넣기',
    scan: '스캔',
    less: '줄이기',
    more: '늘리기',
    help: '이것은 무엇인가요?',
  },
  ja: {
    back: '戻る',
    clear: 'テキストを消去',
    erase: '削除',
    show: 'テキストを表示',
    hide: 'テキストを隠す',
    loading: '読み込み中',
    picture: '画像',
    options: 'オプション',
    paste: '貼り付け',
    scan: 'スキャン',
    less: '減らす',
    more: '増やす',
    help: 'これは何ですか？',
  },
  ru: {
    back: 'Назад',
    clear: 'Очистить текст',
    erase: 'Удалить',
    show: 'Показать текст',
    hide: 'Скрыть текст',
    loading: 'Загрузка',
    picture: 'Изображение',
    options: 'Параметры',
    paste: 'Вставить',
    scan: 'Сканировать',
    less: 'Меньше',
    more: 'Больше',
    help: 'Что это?',
  },
  es: {
    back: 'Atrás',
    clear: 'Borrar texto',
    erase: 'Borrar',
    show: 'Mostrar texto',
    hide: 'Ocultar texto',
    loading: 'Cargando',
    picture: 'Imagen',
    options: 'Opciones',
    paste: 'Pegar',
    scan: 'Escanear',
    less: 'Menos',
    more: 'Más',
    help: '¿Qué es esto?',
  },
  pt: {
    back: 'Voltar',
    clear: 'Limpar texto',
    erase: 'Apagar',
    show: 'Mostrar texto',
    hide: 'Ocultar texto',
    loading: 'Carregando',
    picture: 'Imagem',
    options: 'Opções',
    paste: 'Colar',
    scan: 'Escanear',
    less: 'Menos',
    more: 'Mais',
    help: 'O que é isto?',
  },
}

export const spoken = (word: keyof (typeof words)['en']) => words[currentLanguage()][word]
