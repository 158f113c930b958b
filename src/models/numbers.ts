/** In the pattern each "0" is a digit that always shows, each "#" one that shows when it is needed. */
export function formatDecimal(value: number, pattern = '###.0#') {
  const fraction = pattern.split('.')[1] ?? ''
  return value.toLocaleString('en-US', {
    minimumFractionDigits: fraction.lastIndexOf('0') + 1,
    maximumFractionDigits: fraction.length,
    useGrouping: false,
  })
}
