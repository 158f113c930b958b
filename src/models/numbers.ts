/** In the pattern, "0" is a digit that is always shown, and "#" one that is only shown if it is needed. */
export function formatDecimal(value: number, pattern = '###.0#') {
  const fraction = pattern.split('.')[1] ?? ''
  return value.toLocaleString('en-US', {
    minimumFractionDigits: fraction.lastIndexOf('0') + 1,
    maximumFractionDigits: fraction.length,
    useGrouping: false,
  })
}
