/**
 * Groups steps that people can do at the same time, because they have the same level. Each step without a level is a
 * group of its own. These single steps follow each other, beginning at the place of the first of them.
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
