import type { TextKey } from '../../ui_kit/texts/keys'

/**
 * The faults in the values of a form, by the keys of the fields. A message names the first fault in this order:
 *
 *   const faultsOf = ({ leader, content }: Leave): Faults<Leave> => ({
 *     leader: !leader && ['boss', 'not_empty'],
 *     content: isBlank(content) && 'content_not_empty',
 *   })
 */
export type Faults<Values> = { readonly [Key in keyof Values]?: Fault | false | null }

/** The message for a fault. The texts of several keys are joined. */
export type Fault = TextKey | readonly TextKey[]

export const isBlank = (text: string) => text.trim() === ''

export const firstOf = <Values>(faults: Faults<Values>) => Object.values<Told>(faults).find(Boolean) || null

/** Returns the words for a fault. `t` is `translate`, or what `useTexts` returns. */
export const tell = (fault: Fault, t: (key: TextKey) => string) => [fault].flat().map(t).join(' ')

type Told = Fault | false | null | undefined
