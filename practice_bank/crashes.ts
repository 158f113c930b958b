/** Returns the value of the setting CRASH_REPORTS that sends error reports to the practice bank. */
export const crashAddress = (origin: string) => `${origin.replace('//', '//practice@')}/practice/1`

/** The path at the control door where reports for `crashAddress` arrive. */
export const crashPath = '/practice/api/1/envelope/'

/** Returns the event of a report, which is in its third line. */
export const readCrash = (bytes: Buffer): unknown => JSON.parse(bytes.toString().split('\n')[2] ?? '')
