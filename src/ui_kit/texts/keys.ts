/**
 * The keys of all texts, one line for each area's file, so that the compiler knows a wrong key.
 * The build checks that both languages have them all.
 */
type TextFiles = typeof import('../../../assets/languages/vi/common.json')

export type TextKey = Exclude<keyof TextFiles, 'default'>
