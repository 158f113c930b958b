/** How a document's priority is marked, as the key of the mark's text; none for the ordinary ones. */
export function urgencyOf(priorityId: number) {
  if (priorityId === 4 || priorityId === 5) return 'express'
  if (priorityId === 2 || priorityId === 6) return 'urgent'
  return priorityId === 3 ? 'very_urgent' : null
}
