import { SignList } from '../../services/sign/SignList'

/**
 * Returns the colour for the state of a text. It has enough contrast to white, as letters and as background. `listKind`
 * is the `id` of the tab, because authors, clerks and all others have different states.
 */
export const textStatusColor = (listKind: number, state: number) =>
  (ofLists[listKind] ?? toHandle)[state] ?? 'var(--error)'

const [waiting, grey, green, slate] = [
  'var(--waiting)',
  'var(--grey-40)',
  'var(--green-24)',
  'var(--slate-38)',
]

type Colours = Readonly<Record<number, string>>
const written: Colours = { 0: grey, 1: waiting, 3: green, 4: 'var(--brand)', 6: slate, 7: slate }
const toPromulgate: Colours = { 3: waiting, 4: 'var(--brand)', 27: slate }
const toHandle: Colours = {
  0: 'var(--violet-50)',
  1: waiting,
  3: green,
  4: 'var(--blue-55)',
  5: waiting,
  6: grey,
}
const ofLists: Readonly<Record<number, Colours>> = {
  [SignList.submitted]: written,
  [SignList.promulgation]: toPromulgate,
}
