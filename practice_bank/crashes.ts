/** Where the practice bank takes the reports of errors, as the application's setting CRASH_REPORTS names it. */
export const crashAddress = (origin: string) => `${origin.replace('//', '//practice@')}/practice/1`

/** Under the control door: the address above leads there. */
export const crashPath = '/practice/api/1/envelope/'

/** The event of a report. Its lines are about the report, about the event, and the event itself. */
export const readCrash = (bytes: Buffer): unknown => JSON.parse(bytes.toString().split('\n')[2] ?? '')
