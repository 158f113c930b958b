/** Returns the translation key of the label for an urgent document. Null for other documents. */
export function urgencyOf(priorityId: number) {
  if (priorityId === 4 || priorityId === 5) return 'express'
  if (priorityId === 2 || priorityId === 6) return 'urgent'
  return priorityId === 3 ? 'very_urgent' : null
}
