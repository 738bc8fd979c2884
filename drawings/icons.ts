// The icons that consist of a single glyph: a name of the icon set, a glyph of our own, or the logo of a brand. Some rows also
// have a colour, which the icon has unless the caller passes another one.
// Which style to choose for a new icon: regular for controls of 20 points or more, bold for smaller ones and for arrows in lists,
// fill for names with "Fill", selected tabs and the account menu, duotone for empty lists.
import { fromBrand, type Glyph, own } from './glyphs.ts'

const walletConnect = await fromBrand('wallet-connect')

type Source = string | Glyph
export const icons: Record<string, Source | [Source, colour: string]> = {
  Icon16FillLink: 'bold/link-bold',
  Icon16FillTrash: 'fill/trash-fill',
  Icon16Send: 'fill/paper-plane-right-fill', // between sender and receiver, so it points right
  Icon16Swap: 'bold/arrows-left-right-bold',
  Icon24Discord: 'fill/discord-logo-fill',
  Icon24FillParagraph: 'bold/text-align-left-bold',
  Icon24FillPartnerIntegration: 'fill/plugs-connected-fill',
  Icon24Telegram: 'fill/telegram-logo-fill',
  IconAboutApp: 'fill/info-fill', // account menu: all its icons are filled
  IconAccountInactive: 'regular/user',
  IconApiIntegration: 'bold/code-bold', // the filled glyph is a square, too heavy beside the others
  IconArrowBottom: 'bold/arrow-down-left-bold', // receive; mirrors IconArrowTopRight (send)
  IconArrowDown: 'bold/caret-down-bold', // drop-down closed; pair of IconFillArrowheadUp
  IconArrowLeft: 'regular/arrow-left',
  IconArrowRight: 'bold/caret-right-bold', // end of a row: "opens more"
  IconArrowRightCircle: 'bold/arrow-circle-right-bold',
  IconArrowToLeft: 'regular/arrow-left',
  IconArrowTopRight: 'bold/arrow-up-right-bold', // send
  IconArrowTopRightSquare: 'bold/arrow-square-out-bold',
  IconArrowToRight: 'regular/arrow-right',
  IconBellPlusMark: own.bellPlusFill,
  IconBellPlusMarkOutlined: own.bellPlus,
  IconBellPlusMarkOutlinedCheck: own.bellCheck,
  IconBellWithPen: own.bellPencil,
  IconCamera: 'regular/camera',
  IconChangePasscode: 'fill/lock-key-fill',
  IconCheckBokCircleFill: 'fill/check-circle-fill',
  IconCheckmark: 'bold/check-bold',
  IconCheckmarkCircle: ['fill/check-circle-fill', '#33CA7F'],
  IconChevronLeft: 'bold/caret-left-bold',
  IconChevronRight: 'bold/caret-right-bold',
  IconClipboardCheck: 'regular/clipboard-text',
  IconColorSwatch: 'regular/palette',
  IconContractBook: 'regular/address-book', // contacts; also shown at 64 points
  IconContractDefault: 'fill/file-code-fill',
  IconContractInteraction: 'bold/file-code-bold', // beside the send and receive arrows
  IconCopy: 'bold/copy-bold',
  IconDebug: 'fill/database-fill', // the menu entry is called Storage
  IconEmptyTransaction: 'duotone/receipt-x-duotone',
  IconEyeFill: 'fill/eye-fill', // text is visible
  IconEyeOutline: 'regular/eye-slash', // text is hidden
  IconFaceId: 'regular/scan-smiley',
  IconFill3PeopleConnect: 'fill/users-three-fill',
  IconFillAirdropCrypto: 'fill/parachute-fill',
  IconFillArrowheadUp: 'bold/caret-up-bold', // drop-down open
  IconFillArrowRightCircleCustom: 'fill/arrow-circle-right-fill',
  IconFillArrowRotateLeft: 'regular/arrow-clockwise', // reload, beside IconArrowToLeft and IconArrowToRight
  IconFillBell: 'fill/bell-fill',
  IconFillBellPlusMark: own.bellPlusFill,
  IconFillCheckmark: 'bold/check-bold',
  IconFillClipboardCheck: 'fill/clipboard-text-fill',
  IconFillEdit: 'fill/pencil-simple-fill',
  IconFillEye: 'fill/eye-fill',
  IconFillEyeSlash: 'fill/eye-slash-fill',
  IconFillFilter: 'fill/funnel-fill',
  IconFillFolder: 'fill/folder-fill',
  IconFillGear: 'fill/gear-six-fill',
  IconFillMedal: 'fill/medal-fill',
  IconFillMoon: 'fill/moon-fill',
  IconFillPlusMarkCircle: 'fill/plus-circle-fill',
  IconFillShare: 'fill/share-network-fill',
  IconFillStar: ['fill/star-fill', '#FFA940'], // rating; IconLineStar and IconLineHalfStar have the same colour
  IconFillSun: 'fill/sun-fill',
  IconFillTag: 'fill/tag-fill',
  IconFillTagPlusmark: own.tagPlusFill,
  IconFillXmarkCircle: 'fill/x-circle-fill',
  IconGlobe: 'fill/translate-fill',
  IconHelpNSupport: 'fill/lifebuoy-fill',
  IconHomeInactive: 'regular/house',
  IconInformationMark: 'regular/info',
  IconLifebouy: 'regular/lifebuoy',
  IconLine3Dot: 'bold/dots-three-bold',
  IconLineChart: 'regular/chart-line-up',
  IconLineCloudArrowDown: 'regular/cloud-arrow-down',
  IconLineMinus: 'bold/minus-bold',
  IconLineMinusMarkShort: own.minusShort,
  IconLineNetwork: 'regular/globe', // opens the system's browser
  IconLinePlus: 'bold/plus-bold',
  IconLinePlusMarkShort: own.plusShort,
  IconLineShare: 'regular/share-network',
  IconLineThumbUp: 'regular/thumbs-up',
  IconLineTrash: 'regular/trash',
  IconLock: 'fill/lock-simple-fill', // address field
  IconLogoBlockchain: 'regular/cube', // all chains
  IconNFT: 'duotone/images-square-duotone',
  IconNotificationInactive: 'regular/bell',
  IconPasscodeLock: 'regular/lock-key',
  IconPencil: 'regular/pencil-simple',
  IconPencilEdit: 'bold/pencil-simple-bold',
  IconPhoto: 'duotone/image-duotone',
  IconPlus: 'bold/plus-bold',
  IconPolygon: 'fill/hexagon-fill', // behind a rank number
  IconPrivateKey: 'regular/key',
  IconProfile: 'fill/user-fill',
  IconQrCode: 'regular/qr-code',
  IconQuestionMark: own.question,
  IconRadioButtonTicked: ['fill/radio-button-fill', '#3D6DFC'],
  IconRadioButtonUnticked: 'regular/circle',
  IconRanking: 'fill/seal-fill', // behind a rank number
  IconReceipt: 'duotone/receipt-duotone',
  IconRemove: 'regular/backspace', // delete key of the keypad
  IconScanRectangle: 'bold/scan-bold',
  IconSearch: 'regular/magnifying-glass',
  IconSeedPhrase: 'regular/list-numbers',
  IconSetting: 'regular/gear-six',
  IconSignals: 'regular/broadcast',
  IconSwap: 'bold/arrows-left-right-bold',
  IconTheme: 'fill/palette-fill',
  IconTouchId: 'regular/fingerprint',
  IconTrash: 'regular/trash',
  IconTrashCan: 'regular/trash',
  IconTwoWayArrow: 'regular/arrows-down-up',
  IconTxnDefault: 'regular/receipt', // a transaction among search results
  IconUntickedCheckbox: 'regular/square',
  IconVisualizer: 'regular/graph',
  IconVTR: own.mark,
  IconVTRPoint: own.coinWithMark,
  IconWalletActive: ['fill/wallet-fill', '#3D6DFC'], // tab; also a plain wallet elsewhere
  IconWalletConnect: walletConnect,
  IconWalletInactive: 'regular/wallet',
  IconWalletThumbnail: 'fill/wallet-fill',
  IconXMark: 'regular/x',
  IconXMarkCircleRed: ['fill/x-circle-fill', '#FF5858'],
  Icon12Minus: ['fill/minus-circle-fill', '#FF5858'],
  Icon16Receive: ['bold/arrow-down-left-bold', '#33CA7F'],
  Icon3DHeart: ['fill/heart-fill', '#FF5858'], // quest; all quest icons are filled and have a colour of the palette
  IconAccountActive: ['fill/user-fill', '#3D6DFC'],
  IconArrowUp: ['bold/arrow-up-bold', '#FFFFFF'], // on the accent colour
  IconAvatar: [own.disc, '#8FAEFF'],
  IconDappSpinner: [own.spinnerOpen, '#3D6DFC'],
  IconFillBill: ['fill/receipt-fill', '#33CA7F'],
  IconFillCamera: ['fill/camera-fill', '#FFFFFF'], // on an accent badge
  IconFillCheckmarkCircle: ['fill/check-circle-fill', '#33CA7F'],
  IconFillCoupon: ['fill/ticket-fill', '#3D6DFC'],
  IconFillFaceSmile: ['fill/smiley-fill', '#FFA940'],
  IconFillGearCenter: ['fill/gear-six-fill', '#3D6DFC'],
  IconFillMail: ['fill/envelope-simple-fill', '#18BAFF'],
  IconFillNameTag: ['fill/identification-badge-fill', '#D14BE7'],
  IconFillPost: ['fill/article-fill', '#574AE2'],
  IconFillShield: ['fill/shield-check-fill', '#33CA7F'],
  IconFillThumbUp: ['fill/thumbs-up-fill', '#3D6DFC'],
  IconFillVisualizer: ['fill/graph-fill', '#3D6DFC'],
  IconFullColorFillBell: ['fill/bell-fill', '#FFA940'],
  IconHomeActive: ['fill/house-fill', '#3D6DFC'],
  IconLineBillClock: ['regular/clock-counter-clockwise', '#8D8CA9'],
  IconLineHalfStar: ['fill/star-half-fill', '#FFA940'], // half star; put IconLineStar under it
  IconLineStar: ['regular/star', '#FFA940'],
  IconLogoVTR: [own.mark, '#3D6DFC'],
  IconNewsPaper: ['fill/newspaper-fill', '#13C2C2'],
  IconNotificationActive: ['fill/bell-fill', '#3D6DFC'],
  IconPadLock: ['duotone/lock-key-duotone', '#3D6DFC'], // shown large
  IconPlayButton: ['fill/play-circle-fill', '#FFFFFF'], // on a picture
  IconPlusBlue: ['bold/plus-bold', '#3D6DFC'],
  IconSignalsActive: ['fill/broadcast-fill', '#3D6DFC'],
  IconSpinner: [own.spinner, '#3D6DFC'],
  IconTelegram: ['fill/telegram-logo-fill', '#26A5E4'], // brand logo, for a quest
  IconThinSpinner: [own.spinnerThin, '#3D6DFC'],
  IconTickedCheckbox: ['fill/check-square-fill', '#3D6DFC'],
  IconTriangleWarningMark: ['fill/warning-fill', '#FFA666'],
  IconUpdateEmail: ['duotone/envelope-simple-duotone', '#3D6DFC'], // shown 48 wide
  IconVTRLogo: [own.mark, '#3D6DFC'],
  IconVTRSymbol: [own.mark, '#3D6DFC'],
  IconWarningMark: ['fill/warning-circle-fill', '#FFA666'],
  IconXMarkCircle: ['fill/x-circle-fill', '#FF5858'],
  IconCreateWallet: ['fill/wallet-fill', '#3D6DFC'],
  IconImportWallet: ['fill/key-fill', '#131416'], // light theme
  IconDarkImportWallet: ['fill/key-fill', '#FFFFFF'], // dark theme
  IconFlash: ['fill/lightning-fill', '#FFA940'],
  IconLineQRCode: 'bold/qr-code-bold',
}
