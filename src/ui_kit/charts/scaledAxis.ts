/**
 * Returns the value of one of the five steps on a chart's axis: `least`, or a multiple of `unit` if the highest column
 * needs more.
 */
export const scaledAxis = (highest: number, least: number, unit = 5) =>
  highest <= 5 * least ? least : unit * Math.ceil(highest / 5 / unit)
