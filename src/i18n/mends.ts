import type { Language } from './language'

type Mends = {
  /** The app's own mishaps. */
  mishap: Record<
    'damaged_state' | 'damaged_state_kept' | 'not_taken_over' | 'no_wallet' | 'no_wallet_retry' | 'storage_full',
    string
  >
  /** What dapps would be allowed. */
  dapp: Record<'lets_spend' | 'spender' | 'unlimited' | 'all' | 'none', string>
  /** What the user has. */
  holdings: Record<'not_all_counted' | 'lost_with_account', string>
}

/** These texts stand beside the tables, whose keys are shared with others. */
export const mends: Record<Language, Mends> = {
  en: {
    mishap: {
      damaged_state: 'Your saved data could not be read',
      damaged_state_kept:
        'The app starts afresh. A copy of the data is kept on this phone: write to us before you remove the app.',
      not_taken_over: 'Your saved data could not be taken over yet. Nothing is lost. Is there space left on this phone?',
      no_wallet: 'Your wallet could not be created',
      no_wallet_retry: 'Nothing is lost. Press OK to try again.',
      storage_full: 'This phone has no space left, so your last change is not saved.',
    },
    dapp: {
      lets_spend: 'Whoever has your signature can let this address spend what is yours:',
      spender: 'Can be spent by',
      unlimited: 'Unlimited',
      all: 'All',
      none: 'None',
    },
    holdings: { not_all_counted: 'Some coins are not counted', lost_with_account: 'Lost with it, and all its tokens too:' },
  },
  vi: {
    mishap: {
      damaged_state: 'Không thể đọc dữ liệu đã lưu',
      damaged_state_kept:
        'Ứng dụng sẽ bắt đầu lại từ đầu. Một bản sao dữ liệu vẫn còn trên điện thoại này: hãy liên hệ với chúng tôi trước khi gỡ ứng dụng.',
      not_taken_over: 'Chưa thể chuyển dữ liệu đã lưu. Không có gì bị mất. Điện thoại có còn dung lượng trống không?',
      no_wallet: 'Không thể tạo ví',
      no_wallet_retry: 'Không có gì bị mất. Nhấn OK để thử lại.',
      storage_full: 'Điện thoại đã hết dung lượng nên thay đổi gần nhất chưa được lưu.',
    },
    dapp: {
      lets_spend: 'Bất kỳ ai có chữ ký của bạn đều có thể cho phép địa chỉ này chi tiêu tài sản của bạn:',
      spender: 'Địa chỉ được phép chi tiêu',
      unlimited: 'Không giới hạn',
      all: 'Tất cả',
      none: 'Không có',
    },
    holdings: { not_all_counted: 'Một số đồng chưa được tính', lost_with_account: 'Sẽ mất theo, cùng mọi token trong đó:' },
  },
  zh: {
    mishap: {
      damaged_state: '无法读取已保存的数据',
      damaged_state_kept: '应用将重新开始。此手机上保留了一份数据副本：卸载应用前请先联系我们。',
      not_taken_over: '暂时无法迁移已保存的数据。数据没有丢失。请检查手机是否还有存储空间。',
      no_wallet: '无法创建钱包',
      no_wallet_retry: '数据没有丢失。点击“好”重试。',
      storage_full: '手机存储空间已满，您最近的更改未能保存。',
    },
    dapp: {
      lets_spend: '任何拿到您签名的人，都能让此地址花费您的资产：',
      spender: '可花费的地址',
      unlimited: '无限',
      all: '全部',
      none: '无',
    },
    holdings: { not_all_counted: '部分币种未计入', lost_with_account: '以下资产及其所有代币将一并丢失：' },
  },
  ko: {
    mishap: {
      damaged_state: '저장된 데이터를 읽을 수 없습니다',
      damaged_state_kept: '앱을 처음 상태로 시작합니다. 데이터 사본은 이 휴대폰에 남아 있으니 앱을 삭제하기 전에 문의해 주세요.',
      not_taken_over:
        '저장된 데이터를 아직 옮기지 못했습니다. 사라진 데이터는 없습니다. 휴대폰에 저장 공간이 남아 있는지 확인하세요.',
      no_wallet: '지갑을 만들지 못했습니다',
      no_wallet_retry: '사라진 데이터는 없습니다. 확인을 눌러 다시 시도하세요.',
      storage_full: '휴대폰에 저장 공간이 없어 마지막 변경 사항을 저장하지 못했습니다.',
    },
    dapp: {
      lets_spend: '내 서명을 가진 사람은 누구나 이 주소가 내 자산을 쓰게 할 수 있습니다:',
      spender: '사용할 수 있는 주소',
      unlimited: '무제한',
      all: '모두',
      none: '없음',
    },
    holdings: { not_all_counted: '일부 코인은 포함되지 않음', lost_with_account: '모든 토큰과 함께 잃게 되는 자산:' },
  },
  ja: {
    mishap: {
      damaged_state: '保存されたデータを読み込めませんでした',
      damaged_state_kept:
        'アプリは初期状態から始まります。データのコピーはこの端末に残っています。アプリを削除する前にご連絡ください。',
      not_taken_over: '保存されたデータをまだ引き継げていません。データは失われていません。端末の空き容量をご確認ください。',
      no_wallet: 'ウォレットを作成できませんでした',
      no_wallet_retry: 'データは失われていません。OKを押して、もう一度お試しください。',
      storage_full: '端末の空き容量がないため、最後の変更は保存されていません。',
    },
    dapp: {
      lets_spend: 'あなたの署名を持つ人は誰でも、このアドレスにあなたの資産を使わせることができます：',
      spender: '使用できるアドレス',
      unlimited: '無制限',
      all: 'すべて',
      none: 'なし',
    },
    holdings: { not_all_counted: '一部のコインは含まれていません', lost_with_account: 'すべてのトークンとともに失われるもの：' },
  },
  ru: {
    mishap: {
      damaged_state: 'Не удалось прочитать сохраненные данные',
      damaged_state_kept:
        'Приложение начнет с чистого листа. Копия данных осталась на этом телефоне: напишите нам, прежде чем удалять приложение.',
      not_taken_over: 'Перенести сохраненные данные пока не удалось. Ничего не потеряно. Есть ли на телефоне свободное место?',
      no_wallet: 'Не удалось создать кошелек',
      no_wallet_retry: 'Ничего не потеряно. Нажмите OK, чтобы попробовать снова.',
      storage_full: 'На телефоне закончилось место, поэтому последнее изменение не сохранено.',
    },
    dapp: {
      lets_spend: 'Любой, у кого есть ваша подпись, сможет разрешить этому адресу тратить ваши средства:',
      spender: 'Кто сможет тратить',
      unlimited: 'Без лимита',
      all: 'Все',
      none: 'Ничего',
    },
    holdings: { not_all_counted: 'Учтены не все монеты', lost_with_account: 'Вместе с ним и всеми его токенами пропадут:' },
  },
  es: {
    mishap: {
      damaged_state: 'No se pudieron leer tus datos guardados',
      damaged_state_kept:
        'La aplicación empieza de cero. En este teléfono queda una copia de los datos: escríbenos antes de eliminar la aplicación.',
      not_taken_over: 'Todavía no se pudieron trasladar tus datos guardados. No se perdió nada. ¿Queda espacio en el teléfono?',
      no_wallet: 'No se pudo crear tu billetera',
      no_wallet_retry: 'No se perdió nada. Toca OK para volver a intentarlo.',
      storage_full: 'El teléfono no tiene espacio, así que tu último cambio no se guardó.',
    },
    dapp: {
      lets_spend: 'Quien tenga tu firma puede permitir que esta dirección gaste lo que es tuyo:',
      spender: 'Quién podrá gastarlo',
      unlimited: 'Sin límite',
      all: 'Todos',
      none: 'Ninguno',
    },
    holdings: { not_all_counted: 'Faltan algunas monedas', lost_with_account: 'Con ella se pierden todos sus tokens y:' },
  },
  pt: {
    mishap: {
      damaged_state: 'Não foi possível ler seus dados salvos',
      damaged_state_kept:
        'O aplicativo começa do zero. Uma cópia dos dados fica neste celular: fale conosco antes de remover o aplicativo.',
      not_taken_over: 'Ainda não foi possível transferir seus dados salvos. Nada foi perdido. Há espaço livre no celular?',
      no_wallet: 'Não foi possível criar sua carteira',
      no_wallet_retry: 'Nada foi perdido. Toque em OK para tentar de novo.',
      storage_full: 'O celular está sem espaço, por isso sua última alteração não foi salva.',
    },
    dapp: {
      lets_spend: 'Quem tiver sua assinatura pode permitir que este endereço gaste o que é seu:',
      spender: 'Quem poderá gastar',
      unlimited: 'Sem limite',
      all: 'Todos',
      none: 'Nenhum',
    },
    holdings: { not_all_counted: 'Faltam algumas moedas', lost_with_account: 'Com ela se perdem todos os tokens e:' },
  },
}
