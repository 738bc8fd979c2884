// What a browser draws as it was meant, and a phone does not.

export type Props = Record<string, string | number | null | undefined>
export type View = { name: string; props: Props; children: View[] }

/** A length at one side, and those which it outdoes on a phone even where they come later. */
const outdone = {
  paddingLeft: ['paddingHorizontal', 'padding'],
  paddingTop: ['paddingVertical', 'padding'],
  marginLeft: ['marginHorizontal', 'margin'],
  marginTop: ['marginVertical', 'margin'],
  borderTopLeftRadius: ['borderRadius'],
}

export function faultsOf(props: Props) {
  const names = Object.keys(props)
  return Object.entries(outdone).flatMap(([side, all]) => {
    const lost = names.slice(names.indexOf(side)).find((name) => all.includes(name) && props[name] !== props[side])
    return names.includes(side) && lost ? `${side} ${props[side]} stays, in spite of ${lost} ${props[lost]}` : []
  })
}

export function faultsWithin({ name, props }: View, child: View) {
  const faults = []
  if (child.name === 'RCTRawText' && !name.endsWith('Text')) faults.push(`No Text is around "${child.props.text}"`)
  const isPadded = Object.entries(props).some(([key, length]) => key.startsWith('padding') && length)
  const share = [child.props.width, child.props.height].find((length) => String(length).endsWith('%'))
  if (isPadded && share && child.props.position === 'absolute') faults.push(`${share} is less where a ${name} has padding`)
  return faults
}
