/** By how many milliseconds the clock of this device is fast. */
let lead = 0

/** A server tells the time with each reply. By a clock that isn't fast no call began later than that. */
export function checkClock(begunAt: number, { headers }: Response) {
  // The reply may have waited on its way here, and leaves out the parts of a second.
  const told = Date.parse(headers.get('Date') ?? '') + (Number(headers.get('Age')) + 1) * 1000
  lead = Math.max(0, begunAt - told) || 0
}

/** What this clock shows at a moment that the bank has named. By a fast one all that waits for people would be over. */
export const onThisClock = (moment: number) => moment + lead
