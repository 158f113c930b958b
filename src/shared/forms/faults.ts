import type { TextKey } from '../../ui_kit/texts/keys'

/**
 * What has to be put right, by the keys of the rows, in the order in which it is told:
 *
 *   const faultsOf = ({ leader, content }: Leave): Faults<Leave> => ({
 *     leader: !leader && ['boss', 'not_empty'],
 *     content: isBlank(content) && 'content_not_empty',
 *   })
 */
export type Faults<Values> = { readonly [Key in keyof Values]?: Fault | false | null }

/** Several texts are told as one. */
export type Fault = TextKey | readonly TextKey[]

export const isBlank = (text: string) => text.trim() === ''

export const firstOf = <Values>(faults: Faults<Values>) => Object.values<Told>(faults).find(Boolean) || null

/** Says a fault by `translate` or `useTexts`. */
export const tell = (fault: Fault, t: (key: TextKey) => string) => [fault].flat().map(t).join(' ')

type Told = Fault | false | null | undefined
