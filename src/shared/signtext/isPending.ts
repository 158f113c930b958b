/** Whether a text or a step is still to be done: it was neither rejected (2) nor signed (4). */
export const isPending = (state: number) => state !== 2 && state !== 4
