let millisecondsAhead = 0

/**
 * Compares the clock of this device with the server's time in a reply. If the request seems to have begun after the
 * reply, the clock is ahead.
 */
export function checkClock(begunAt: number, { headers }: Response) {
  // The reply may come from a cache, where it has waited for `Age` seconds. One second is added, because the `Date`
  // header has no fractions of a second.
  const told = Date.parse(headers.get('Date') ?? '') + (Number(headers.get('Age')) + 1) * 1000
  millisecondsAhead = Math.max(0, begunAt - told) || 0
}

/**
 * Converts a moment that the bank has named to the clock of this device. Otherwise, with a clock that is ahead, people
 * would find all deadlines expired.
 */
export const onThisClock = (moment: number) => moment + millisecondsAhead
