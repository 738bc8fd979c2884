// The pictures that image views show, by the name that screens use. `file` is the name of the PNG file in src/assets.
import {
  badge,
  bars,
  bell,
  card,
  coin,
  envelope,
  gift,
  glyph,
  key,
  lens,
  lines,
  mark,
  mascot,
  phone,
  point,
  wallet,
} from './objects.ts'
import { at, box, type Drawing, disc, draw, glow, ink, line, path, ring, shadow, spark, word } from './shapes.ts'

type Pictures = Record<string, Drawing & { file: string }>

const picture = (file: string, size: [width: number, height: number], ...parts: string[]) => ({ file, ...draw(size, ...parts) })

/** A drawing of the given size, scaled to a width of `to` points. */
const shrunk = (to: number, [width, height]: [width: number, height: number], ...parts: string[]) =>
  draw([to, (height * to) / width], at(0, 0, parts.join(''), { scale: to / width }))

const tick = line('M-7 0l5 5.5 9.5 -11', '#fff', 4.5)
const exclamation = line('M0 -8v8', '#fff', 4.5) + disc(0, 7, 2.6, '#fff')
const brand = (name: string, colour: string) => draw([48, 48], disc(24, 24, 24, colour), at(24, 24, glyph(name, 28)))
const rhombus = path('M0 -8L7 0L0 8L-7 0Z', '#fff')

export const iconImages: Pictures = {
  EmailConfirmedSuccessfully: picture(
    'ic-email-confimed-successfully',
    [96, 96],
    shadow(48, 86, 70),
    at(46, 48, envelope),
    at(76, 72, disc(0, 0, 15, 'mint') + tick),
  ),
  EmailConfirmationCodeIncorrect: picture(
    'ic-email-confirmation-code-incorrect',
    [96, 96],
    shadow(48, 86, 70),
    at(46, 48, envelope),
    at(76, 72, disc(0, 0, 15, 'amber') + exclamation),
  ),
  IconAppLogo: picture('ic-app-logo', [80, 80], box(0, 0, 80, 80, 0, 'deep'), at(40, 40, mark(54))),
  IconTelegram: { file: 'ic-telegram', ...brand('fill/telegram-logo-fill', '#26A5E4') },
  IconTwitter: { file: 'ic-twitter', ...brand('bold/x-logo-bold', '#000') },
  IconDiscord: { file: 'ic-discord', ...brand('fill/discord-logo-fill', '#5865F2') },
  ImageImportWallet: picture(
    'img-import-wallet',
    [176, 176],
    shadow(86, 166, 140),
    at(106, 34, key, { turn: 106, scale: 0.94 }),
    at(26, 70, wallet, { scale: 1.24 }),
    spark(38, 46, 9),
    spark(158, 92, 8, 'sky'),
  ),
  IconAlertCircle: { file: 'ic-alert-circle', ...badge('fill/bell-fill', 'amber') },
  IconLabelCircle: { file: 'ic-label-circle', ...badge('fill/tag-fill', 'mint') },
  IconVisualizerCircle: { file: 'ic-visualizer-circle', ...badge('fill/graph-fill', 'blue') },
  IconFinderCircle: { file: 'ic-finder-circle', ...badge('bold/magnifying-glass-bold', 'purple') },
}

/** Light spots without a background colour, because texts of both themes are shown on them. */
const glows = (strength: number) =>
  draw(
    [390, 844],
    glow(330, 40, 300, '#3D6DFC', 0.26 * strength),
    glow(20, 300, 220, '#13C2C2', 0.1 * strength),
    glow(360, 800, 260, '#574AE2', 0.16 * strength),
  )

/** Coins that are linked by lines. Each link is a pair of indexes of `dots`. */
function graph(dots: [x: number, y: number, r: number, tone: string][], links: [number, number][], colour: string, width = 2) {
  const end = (index: number) => dots[index]!.slice(0, 2).join(' ')
  return (
    links.map(([from, to]) => line(`M${end(from)}L${end(to)}`, colour, width)).join('') +
    dots.map(([x, y, r, tone]) => at(x, y, coin(r, { tone }))).join('')
  )
}

const gem = (tone: string, sign: string) => coin(24, { tone, sign })

export const images: Pictures = {
  imgMainCover: { file: 'img-main-cover', ...glows(1) },
  imgBGFull: { file: 'img-bg-full-dark', ...glows(1.3) },
  imgSplash: picture(
    'splash_screen_light',
    [390, 844],
    at(195, 422, mark(140, '#3D6DFC')),
    spark(104, 330, 9, 'sky'),
    spark(292, 350, 12),
    spark(276, 520, 7, 'sky'),
  ),
  imgTavrinBannerBgBig: picture(
    'img-tavrin-banner-bg-big',
    [390, 520],
    box(0, 0, 390, 520, 0, ink),
    glow(300, 90, 260, '#3D6DFC', 0.6),
    glow(60, 220, 180, '#574AE2', 0.4),
    // In the corner where the banner has no text.
    graph(
      [
        [258, 42, 6, 'sky'],
        [304, 22, 8, 'blue'],
        [346, 54, 11, 'gold'],
        [376, 20, 6, 'pink'],
        [298, 80, 7, 'teal'],
        [374, 94, 6, 'purple'],
      ],
      [
        [0, 1],
        [1, 2],
        [2, 3],
        [1, 4],
        [4, 2],
        [2, 5],
      ],
      '#8FAEFF66',
    ),
  ),
  imgVantorelLogo: picture('img-vantorel-logo', [222, 20], at(11, 10, mark(21)), word('Vantorel', 28, 16.5, 19, '#fff')),
  imgBgDarkScreen: picture(
    'img-bg-dark-screen',
    [390, 844],
    box(0, 0, 390, 844, 0, '#0C1127'),
    glow(330, 40, 300, '#3D6DFC', 0.34),
    glow(20, 260, 220, '#13C2C2', 0.1),
    glow(360, 800, 260, '#574AE2', 0.18),
  ),
  imgBgLightScreen: picture(
    'img-bg-light-screen',
    [390, 844],
    box(0, 0, 390, 844, 0, '#F8F8FD'),
    glow(330, 40, 300, '#8FAEFF', 0.34),
    glow(20, 260, 220, '#5BD9D9', 0.14),
    glow(360, 800, 260, '#8A80F0', 0.12),
  ),
  imgDefaultGraph: picture(
    'img-default-graph',
    [358, 201],
    box(0, 0, 358, 201, 0, 'pale'),
    graph(
      [
        [179, 100, 32, 'blue'],
        [70, 52, 17, 'gold'],
        [58, 146, 13, 'teal'],
        [128, 168, 10, 'pink'],
        [262, 42, 14, 'purple'],
        [304, 112, 18, 'mint'],
        [246, 168, 12, 'amber'],
      ],
      [
        [0, 1],
        [0, 2],
        [0, 3],
        [0, 4],
        [0, 5],
        [0, 6],
        [4, 5],
      ],
      '#8FAEFF',
      3,
    ),
    at(179, 100, mark(40)),
  ),
  imgNoVisualizer: picture(
    'img-visualizer',
    [72, 72],
    line('M20 22L50 18M20 22L30 54M50 18L56 50M30 54L56 50', '#8FAEFF', 2.5, 'stroke-dasharray="0.1 5"'),
    at(20, 22, coin(12, { tone: 'blue' })),
    at(50, 18, coin(9)),
    at(30, 54, coin(10, { tone: 'teal' })),
    disc(56, 50, 9, '#8FAEFF', 'opacity=".25"'),
    disc(56, 50, 9, 'none', 'stroke="#8FAEFF" stroke-width="2" stroke-dasharray="4 3.07"'),
  ),
  imgAppLogo: picture('img-app-logo', [40, 40], box(0, 0, 40, 40, 10, 'deep'), at(20, 20, mark(27))),
  imgTelegramAppLogo: picture(
    'img-telegram-app-icon',
    [40, 40],
    box(0, 0, 40, 40, 10, '#26A5E4'),
    at(20, 20, glyph('fill/telegram-logo-fill', 26)),
  ),
  // Warns that the wallet is not backed up yet.
  imgWalletIcon: {
    file: 'img-wallet-icon',
    ...shrunk(
      64,
      [128, 128],
      shadow(62, 114, 96),
      at(74, 34, coin(20)),
      at(14, 32, wallet),
      path('M98 74Q104 64 110 74L123 97Q128 108 117 108H91Q80 108 85 97Z', 'amber'),
      line('M104 81v10', '#fff', 5),
      disc(104, 99.5, 2.9, '#fff'),
    ),
  },
  imgFilterIcon: picture(
    'img-filter-icon',
    [72, 72],
    shadow(36, 66, 44),
    path('M8 16Q8 10 14 10H58Q64 10 64 16Q64 19 62 21L43 42V58Q43 61 40 61H32Q29 61 29 58V42L10 21Q8 19 8 16Z', 'blue'),
    at(60, 46, coin(6)),
    at(54, 60, coin(4)),
    spark(12, 44, 5, 'sky'),
  ),
  imgAlertConfig: picture(
    'img-alert-config-icon',
    [64, 64],
    shadow(30, 59, 42),
    at(29, 56, bell, { scale: 1.08 }),
    at(48, 46, disc(0, 0, 7, 'pale') + glyph('fill/gear-six-fill', 30, 'deep')),
  ),
  imgVTRAiSymbol: picture(
    'img-vantorel-ai-symbol',
    [32, 32],
    disc(15, 17, 14, 'purple'),
    at(15, 17.5, mark(18)),
    spark(27, 6, 5),
    spark(20, 2.5, 2.5, 'sky'),
  ),
  imgEmptyMessageImage: picture(
    'marketing-monitoring',
    [72, 72],
    shadow(36, 66, 52),
    at(8, 8, card(48, 50, 'pale', 8) + lines(8, 9, [22], '#8FAEFF') + line('M8 34H18L22 29L27 34H40', '#6F8AF5', 3)),
    at(47, 43, lens(13, 0)),
  ),
  imgMaintenanceSymbol: picture(
    'img-maintenance-symbol',
    [160, 160],
    shadow(78, 149, 112),
    at(70, 148, mascot(), { scale: 1.08 }),
    at(
      70,
      46,
      path('M-48 12C-48 -20 -25 -36 0 -36S48 -20 48 12Z', 'amber') +
        path('M-9 -34Q-9 -40 0 -40T9 -34V10H-9Z', 'gold') +
        box(-56, 6, 112, 11, 5.5, 'gold'),
    ),
    at(128, 112, glyph('fill/wrench-fill', 60, 'slate')),
    spark(144, 58, 8, 'sky'),
    spark(12, 86, 6),
  ),
  imgBackgroundBanner: picture(
    'img-background-banner',
    [390, 450],
    box(0, 0, 390, 450, 0, 'header'),
    glow(330, 250, 260, '#3D6DFC', 0.42),
  ),
  imgTokensList: picture(
    'img-tokens-list',
    [160, 80],
    at(28, 46, gem('teal', rhombus)),
    at(132, 46, gem('pink', disc(0, 0, 7, '#fff'))),
    at(54, 38, gem('purple', box(-7, -7, 14, 14, 3, '#fff'))),
    at(106, 38, gem('mint', path('M0 -8L8 6H-8Z', '#fff'))),
    at(80, 42, point(28)),
  ),
  imgVtrCoupon: picture(
    'img-vtr-coupon',
    [64, 64],
    at(
      32,
      33,
      path(
        'M-28 -18Q-28 -22 -24 -22H24Q28 -22 28 -18V-6A6 6 0 0 0 28 6V18Q28 22 24 22H-24Q-28 22 -28 18V6A6 6 0 0 0 -28 -6Z',
        'amber',
      ) +
        line('M12 -16V16', '#fff', 2.4, 'stroke-dasharray="0.1 5.3" opacity=".8"') +
        at(-8, 0, mark(26)),
      { turn: -10 },
    ),
  ),
  imgRewardGift: picture('img-reward-gift', [64, 64], shadow(32, 59, 48), at(32, 56, gift(), { scale: 0.7 })),
  imgAirdropPackage: picture(
    'img-airdrop-package',
    [96, 96],
    line('M14 34L40 66M82 34L56 66M48 36V60', '#8FAEFF', 1.8),
    path('M10 36C10 14 26 4 48 4S86 14 86 36Q80 30 73 36Q61 29 48 36Q35 29 23 36Q16 30 10 36Z', 'blue'),
    path('M23 36C24 18 34 5 48 4C62 5 72 18 73 36Q61 29 48 36Q35 29 23 36Z', 'pale'),
    path('M35 32.8C36 16 42 6 48 4C54 6 60 16 61 32.8Q54 33 48 36Q42 33 35 32.8Z', 'blue'),
    at(48, 90, gift(), { scale: 0.5 }),
    spark(16, 62, 5),
    spark(82, 70, 6, 'sky'),
  ),
  imgEligibility: picture(
    'img-eligibility',
    [96, 96],
    shadow(48, 88, 70),
    at(18, 10, card(60, 74, 'pale', 9)),
    ...[26, 46, 66].map(
      (y) =>
        at(33, y, disc(0, 0, 7, 'mint') + line('M-3 0l2.2 2.5 4 -4.8', '#fff', 2)) +
        box(45, y - 2.5, y === 46 ? 18 : 25, 5, 2.5, '#8FAEFF'),
    ),
    spark(86, 22, 6),
  ),
  imgScamPrevention: picture(
    'img-scam-prevention',
    [96, 96],
    shadow(46, 90, 60),
    at(
      44,
      48,
      path('M0 -40L33 -28V-2C33 20 17 33 0 40C-17 33 -33 20 -33 -2V-28Z', 'mint') +
        path('M0 -40L33 -28V-2C33 20 17 33 0 40Z', '#fff', 'opacity=".16"') +
        line('M-12 0l9 10 17 -19', '#fff', 7),
    ),
    at(
      78,
      26,
      line('M9 -16V8A9 9 0 0 1 -9 8V0', 'amber', 4.5) +
        path('M-11.2 2L-9 -8L0 6Q-6 4 -8 4Z', 'amber') +
        path(ring(9, -19, 5) + ring(9, -19, 2), 'amber', 'fill-rule="evenodd"'),
    ),
  ),
  imgTextComingSoon: picture(
    'img-text-coming-soon',
    [280, 56],
    word('Coming soon', 140, 40, 36, 'blue', 'text-anchor="middle"'),
    spark(12, 16, 8),
    spark(268, 40, 7, 'sky'),
  ),
  imgTokenIcon3D: picture('img-token-icon-3d', [48, 48], at(31, 18, coin(14, { tone: 'amber' })), at(20, 28, point(17))),
  imgLabelIcon: picture(
    'img-label-icon',
    [48, 48],
    path('M5 11Q5 6 10 6H23Q26 6 28 8L42 22Q46 26 42 30L29 43Q25 47 21 43L7 29Q5 27 5 24Z', 'mint'),
    disc(15.5, 16.5, 4, '#fff'),
  ),
  imgEntityIcon: picture(
    'img-entity-icon',
    [48, 48],
    path('M4 13Q4 8 9 8H18Q20 8 22 10L25 13H39Q44 13 44 18V30H4Z', 'deep'),
    box(10, 16, 28, 22, 4, 'pale'),
    box(4, 21, 40, 21, 6, 'blue'),
  ),
  imgLatestSignals: picture(
    'img-lastest-signal',
    [48, 48],
    box(4, 8, 36, 36, 10, 'purple'),
    box(12, 20, 20, 5, 2.5, '#fff'),
    box(12, 30, 14, 5, 2.5, '#fff'),
    disc(39, 10, 7, 'gold'),
  ),
  imgSmartMoneyFlow: picture(
    'img-smart-money-flow',
    [48, 48],
    at(22, 27, point(14)),
    line('M5 34A19 19 0 0 0 40 32L42.5 10', 'deep', 4.5),
    line('M35 15L43 8L48 17', 'deep', 4.5),
  ),
  imgFirstTimePurchase: picture(
    'img-first-time-purchases',
    [48, 48],
    at(24, 16, point(11)),
    path('M4 20H44L40 40Q39 44 35 44H13Q9 44 8 40Z', 'blue'),
    line('M17 28V36M24 28V36M31 28V36', '#fff', 3, 'opacity=".85"'),
    spark(41, 9, 6),
  ),
  imgComingSoon: picture(
    'img-comingsoon',
    [72, 72],
    shadow(36, 66, 44),
    path('M20 14H52C52 26 42 30 42 36S52 46 52 58H20C20 46 30 42 30 36S20 26 20 14Z', 'pale'),
    path('M25 24H47C45 29 40 31 38.500 35H33.500C32 31 27 29 25 24Z', 'gold'),
    path('M24 58C25 50 31 49 36 45C41 49 47 50 48 58Z', 'gold'),
    box(15, 8, 42, 8, 4, 'amber'),
    box(15, 56, 42, 8, 4, 'amber'),
    spark(62, 28, 6),
    spark(11, 42, 5, 'sky'),
  ),
  // Shows a partner's app that is linked with ours.
  imgPartnerIntegration21: picture(
    'partner-integration-21',
    [390, 224],
    shadow(195, 206, 240),
    at(40, 30, phone(at(40, 60, coin(20, { tone: 'teal', sign: rhombus })) + lines(14, 100, [52, 38, 46], '#8FAEFF', 13))),
    at(258, 30, phone(at(40, 60, coin(20, { tone: 'deep', sign: mark(26) })) + lines(14, 100, [52, 38, 46], '#8FAEFF', 13))),
    at(195, 204, mascot(), { scale: 1.16 }),
    line('M140 158C158 196 232 196 250 158', 'amber', 5.5),
    box(124, 146, 22, 16, 5, 'gold'),
    box(244, 146, 22, 16, 5, 'gold'),
    spark(164, 40, 10),
    spark(230, 30, 8, 'sky'),
    spark(20, 60, 7, 'sky'),
    spark(372, 90, 9),
  ),
  // The owl looks for a page that does not exist.
  imgPageNotFound: {
    file: 'img-page-not-found',
    ...shrunk(
      160,
      [320, 320],
      shadow(160, 292, 250),
      at(
        150,
        40,
        card(132, 184, 'pale', 18) +
          box(18, 22, 96, 54, 10, 'sky') +
          line('M30 62l18 -18 14 10 24 -22', '#fff', 5) +
          lines(18, 92, [96, 72, 86], '#8FAEFF', 16) +
          lines(18, 150, [60], '#8FAEFF'),
        { turn: 6 },
      ),
      at(112, 292, mascot({ eyes: 'up' }), { scale: 1.75 }),
      at(
        238,
        172,
        lens(40, 0, line('M-9.5 -8q0 -10.5 10 -10.5t10 9.5q0 6 -6 9t-5 8', '#3D6DFC', 6.5) + disc(-0.5, 19, 4, '#3D6DFC')),
      ),
      spark(64, 62, 13),
      spark(292, 246, 9, 'sky'),
      spark(98, 34, 7, 'sky'),
    ),
  },
  imgReferralDialog: picture(
    'img-referral-dialog',
    [358, 420],
    box(0, 0, 358, 420, 0, 'deep'),
    glow(290, 40, 220, '#8FAEFF', 0.5),
    glow(40, 380, 220, '#574AE2', 0.8),
    at(48, 406, gift('purple', 'pink'), { scale: 0.8, turn: -8 }),
    at(314, 408, gift('teal', 'mint'), { scale: 0.66, turn: 9 }),
    at(300, 330, point(11)),
    at(66, 322, point(8)),
    // Below the texts of the dialog.
    spark(118, 366, 9),
    spark(246, 352, 11),
    spark(152, 398, 5, 'sky'),
    spark(222, 392, 5, 'sky'),
  ),
  // An API key, and a chart of the calls that it allows.
  imgApiIntegrationQuota: picture(
    'img-api-integration-quota',
    [326, 217],
    shadow(163, 200, 230),
    at(
      46,
      18,
      card(216, 158, 'pale', 16) +
        disc(18, 17, 4, 'rose') +
        disc(31, 17, 4, 'gold') +
        disc(44, 17, 4, 'mint') +
        lines(20, 38, [62, 40]) +
        at(66, 138, bars([30, 46, 40, 78], { width: 16, gap: 9 })) +
        line('M74 92l25 -18 25 8 25 -38', 'gold', 5),
    ),
    at(262, 200, mascot(), { scale: 0.98 }),
    at(40, 176, key, { turn: -14, scale: 0.9 }),
    spark(30, 60, 9),
    spark(296, 52, 11, 'sky'),
  ),
  // The owl sleeps beside its bell, because there are no alerts.
  imgNoAlertIcon: {
    file: 'img-no-alert-icon',
    ...shrunk(
      72,
      [144, 144],
      shadow(72, 130, 116),
      at(56, 130, mascot({ eyes: 'closed' }), { scale: 0.94 }),
      at(112, 128, bell, { turn: 8 }),
      line('M104 42h11l-11 13h11M122 22h8l-8 10h8', '#6F8AF5', 4),
    ),
  },
  imgLogs: picture(
    'img-log',
    [24, 24],
    box(3, 2, 18, 20, 4, 'sky'),
    box(7, 7, 10, 2.4, 1.2, '#fff'),
    box(7, 11, 10, 2.4, 1.2, '#fff'),
    box(7, 15, 6, 2.4, 1.2, '#fff'),
  ),
  imgMeditatingMan: picture(
    'img-meditating-man',
    [240, 240],
    shadow(120, 224, 120),
    line('M16 128A104 30 0 0 1 224 128', '#8FAEFF', 2.5, 'stroke-dasharray="0.1 8"'),
    at(30, 112, coin(10, { tone: 'teal' })),
    at(208, 111, coin(11, { tone: 'purple' })),
    at(120, 196, mascot({ eyes: 'closed' }), { scale: 1.36 }),
    line('M16 128A104 30 0 0 0 224 128', '#8FAEFF', 2.5, 'stroke-dasharray="0.1 8"'),
    at(46, 149, point(18)),
    at(190, 150, coin(15, { tone: 'mint', sign: rhombus })),
    spark(56, 50, 11),
    spark(190, 56, 9, 'sky'),
  ),
  imgClaimCodeBG: picture('img-claim-code-bg', [390, 420], ...confetti()),
}

/** Confetti that gets thinner towards the bottom, and leaves the middle free for texts. */
function confetti() {
  const tones = ['gold', 'sky', 'blue', 'mint', 'pink', 'amber', 'purple']
  /** A pseudo-random number from 0 to 1 that is the same in every run. */
  const scattered = (seed: number) => Math.abs(Math.sin(seed * 12.9898) * 43758.5453) % 1
  return Array.from({ length: 120 }, (_, i) => {
    const x = 6 + 378 * scattered(i + 1)
    const y = 8 + 400 * scattered(i + 500) ** 2
    const tone = tones[i % tones.length]!
    if (Math.abs(x - 195) < 125 && y > 48) return ''
    if (i % 5 === 0) return spark(x, y, 7, tone)
    return at(x, y, i % 2 ? disc(0, 0, 3, tone) : box(-4.5, -2.5, 9, 5, 1.5, tone), { turn: i * 47 })
  })
}
