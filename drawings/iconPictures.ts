// The icons that are small pictures with several colours. Their sizes are in points.
import { badge, card, gift, glyph, lines, mark, mascot, point } from './objects.ts'
import { at, box, type Drawing, disc, draw, face, ink, line, path, shadow, spark, word } from './shapes.ts'

const node = (tone: string, ...dots: [x: number, y: number][]) => {
  const links = line(`M${dots.map(([x, y]) => `${x} ${y}`).join('L')}`, '#fff', 1.6, 'opacity=".6"')
  return draw([24, 24], disc(12, 12, 12, tone), links, ...dots.map(([x, y]) => disc(x, y, 2.5, '#fff')))
}

/** One of nine equal parts of a ring around (20, 20). */
function sector(part: number) {
  const point = (angle: number) => {
    const radians = ((angle * 40 - 90) * Math.PI) / 180
    return `${(20 + 13 * Math.cos(radians)).toFixed(3)} ${(20 + 13 * Math.sin(radians)).toFixed(3)}`
  }
  return `M${point(part)}A13 13 0 0 1 ${point(part + 1.02)}` // Overlaps the next part a little, to leave no gap.
}
const labelColours = ['#F5222D', '#FFA940', '#FADB14', '#40CB5F', '#13C2C2', '#1A99F4', '#2F54EB', '#574AE2', '#D14BE7']

const pointCoin = draw([32, 32], at(16, 16, point(16)))

export const iconPictures: Record<string, Drawing> = {
  DefaultAddressPageAvatar: badge('fill/wallet-fill', 'slate'),
  IconPresent: badge('fill/gift-fill', 'amber'),
  IconFillEmail: draw([40, 40], box(0, 0, 40, 40, 10, 'blue'), at(20, 20, glyph('fill/envelope-simple-fill', 26))),
  IconVisualizerNodeMain1: node('blue', [7, 9], [17, 9], [12, 17]),
  IconVisualizerNodeMain2: node('teal', [7, 12], [17, 12]),
  IconVisualizerNodeMain3: node('purple', [7, 7.5], [12, 12], [17, 16.5]),
  IconVisualizerNodeMain4: node('amber', [7, 16], [12, 7.5], [17, 16]),
  IconVisualizerNodeMain5: node('pink', [7.5, 7.5], [16.5, 7.5], [16.5, 16.5], [7.5, 16.5]),
  IconColorWheel: draw([40, 40], ...labelColours.map((colour, i) => line(sector(i), colour, 13, 'style="stroke-linecap:butt"'))),
  IconFullColorVTRPoint: pointCoin,
  IconTavrinPoint: pointCoin,
  IconLineVTR: draw([96, 96], at(2, 2, path(face, 'none', 'stroke="#fff" stroke-width="6" opacity=".3"'), { scale: 0.36 })),
  IconLogoTavrinSquare: draw([64, 64], box(0, 0, 64, 64, 15, 'deep'), at(32, 32, mark(44))),
  LogoVantorel: draw([148, 28], at(14, 14, mark(28)), word('Vantorel', 35, 21.5, 25, '#fff')),
  IconLogoVantorelPlatform: draw(
    [204, 56],
    at(26, 28, mark(50, 'deep')),
    word('Vantorel', 61, 31, 30, '#3D6DFC'),
    word('Platform', 62, 50, 15, '#8D8CA9'),
  ),
  IconMascot: draw([128, 128], shadow(64, 120, 76), at(64, 120, mascot(), { scale: 1.04 })),
  IconRocket: draw(
    [96, 96],
    at(
      48,
      50,
      path('M-9 26Q0 58 9 26Z', 'gold') +
        path('M-12 4L-28 22L-24 32L-10 26ZM12 4L28 22L24 32L10 26Z', 'deep') +
        path('M0 -44C18 -28 20 4 12 28H-12C-20 4 -18 -28 0 -44Z', 'pale') +
        path('M0 -44C8 -37 13 -27 15 -17H-15C-13 -27 -8 -37 0 -44Z', 'amber') +
        disc(0, 0, 8.5, 'deep') +
        disc(0, 0, 5, 'sky'),
      { turn: 32 },
    ),
    spark(18, 26, 8),
    spark(84, 74, 6, 'sky'),
  ),
  IconAlien: draw(
    [200, 200],
    path('M66 92H134L172 186H28Z', 'gold', 'opacity=".28"'),
    path('M58 84C58 52 76 36 100 36S142 52 142 84Z', 'sky', 'opacity=".55"'),
    at(
      100,
      88,
      path('M-24 0C-24 -14 -30 -38 0 -40C30 -38 24 -14 24 0Z', 'mint') +
        disc(-10, -20, 6.5, ink) +
        disc(10, -20, 6.5, ink) +
        disc(-8, -22, 2, '#fff') +
        disc(12, -22, 2, '#fff') +
        line('M-6 -8q6 5 12 0', ink, 2.6),
    ),
    path('M20 92C20 78 58 74 100 74S180 78 180 92S142 116 100 116S20 106 20 92Z', 'blue'),
    ...[48, 82, 118, 152].map((x) => disc(x, 95, 5, 'gold')),
    spark(34, 40, 10),
    spark(168, 46, 7, 'sky'),
  ),
  IconAstronaut: draw(
    [200, 200],
    disc(162, 40, 26, 'gold'),
    disc(153, 33, 5, 'amber', 'opacity=".5"'),
    disc(171, 48, 7, 'amber', 'opacity=".5"'),
    disc(170, 29, 3.5, 'amber', 'opacity=".5"'),
    shadow(92, 184, 110),
    disc(92, 112, 66, 'sky', 'opacity=".35"'),
    at(92, 184, mascot({ eyes: 'up' }), { scale: 1.04 }),
    disc(92, 112, 66, 'none', 'stroke="url(#pale)" stroke-width="6"'),
    line('M46 94Q53 70 74 59', '#fff', 6, 'opacity=".9"'),
    line('M56 168Q92 182 128 168', 'pale', 12),
    spark(24, 44, 9, 'sky'),
    spark(184, 122, 8),
  ),
  IconSecuredWallet: draw(
    [200, 200],
    shadow(100, 178, 150),
    at(122, 50, point(26)),
    path('M28 76Q28 58 46 58H130Q148 58 148 76V90H28Z', 'deep'),
    box(28, 72, 142, 102, 20, 'blue'),
    at(
      132,
      128,
      path('M0 -50L38 -36V-4C38 24 20 40 0 50C-20 40 -38 24 -38 -4V-36Z', 'pale') +
        path('M0 -38L27 -28V-4C27 16 14 28 0 36C-14 28 -27 16 -27 -4V-28Z', 'mint') +
        line('M-11 0l8 9 15 -17', '#fff', 7),
    ),
    spark(28, 40, 10),
    spark(184, 50, 8, 'sky'),
  ),
  IconClaimReward: draw(
    [200, 200],
    shadow(100, 178, 140),
    at(46, 68, card(86, 46, 'pale', 9) + lines(22, 14, [42, 28], '#6F8AF5', 12), { turn: -16 }),
    at(108, 172, gift(), { scale: 1.5 }),
    spark(28, 96, 11),
    spark(174, 60, 9, 'sky'),
  ),
}
