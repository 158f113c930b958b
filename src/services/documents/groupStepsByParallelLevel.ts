/**
 * The steps that stand together: those of one level are worked on side by side. Steps without a level each stand
 * alone, all of them at the place of the first such step.
 */
export function groupStepsByParallelLevel<Step extends { readonly signLevelParallel: number | null }>(
  steps: readonly Step[],
): readonly (readonly Step[])[] {
  const levels = new Map<number | null, Step[]>()
  for (const step of steps) {
    const level = levels.get(step.signLevelParallel)
    if (level) level.push(step)
    else levels.set(step.signLevelParallel, [step])
  }
  return [...levels].flatMap(([level, group]) => (level === null ? group.map((step) => [step]) : [group]))
}
