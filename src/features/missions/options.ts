/** Converts the labels of a catalogue to the options of a field. The keys become their ids. */
export const optionsOf = (labels: ReadonlyMap<string, string> = new Map()) =>
  [...labels].map(([key, label]) => ({ id: Number(key), label }))
