/**
 * Returns the value of one of a chart's five steps, so that the highest column fits: `least`, or else a multiple of
 * `unit`.
 */
export const scaledAxis = (highest: number, least: number, unit = 5) =>
  highest <= 5 * least ? least : unit * Math.ceil(highest / 5 / unit)
