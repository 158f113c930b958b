/** The labels of a catalogue by key, as a field offers them. */
export const optionsOf = (labels: ReadonlyMap<string, string> = new Map()) =>
  [...labels].map(([key, label]) => ({ id: Number(key), label }))
