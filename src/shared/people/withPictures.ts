import type { UserImageModel } from '../../services/files/UserImageModel'

/**
 * Everybody who has worked on a document or a text, as often as there are steps of theirs. Their pictures come
 * after the steps, for which nobody waits:
 *
 *   const pictures = await new FileRepository().findProfileImages(peopleIn(history))
 *   this.history.change((shown) => withPictures(shown, pictures))
 */
export const peopleIn = (history: StepLists) =>
  kindsOfSteps.flatMap((kind) => history[kind].map(({ empVhrId }) => empVhrId))

/** A step of somebody without a picture stays as it is. */
export function withPictures<History extends StepLists>(
  history: History,
  pictures: readonly UserImageModel[],
): History {
  const pictured = (step: PersonsStep) => {
    const found = pictures.find(({ userId }) => userId === step.empVhrId)
    return found ? step.with({ avatar: found.imageData }) : step
  }
  return history.with(Object.fromEntries(kindsOfSteps.map((kind) => [kind, history[kind].map(pictured)])))
}

const kindsOfSteps = ['assistantComment', 'approvalSign', 'approval', 'flashesSign'] as const

interface StepLists extends Readonly<Record<(typeof kindsOfSteps)[number], readonly PersonsStep[]>> {
  with(changes: object): this
}

interface PersonsStep {
  readonly empVhrId: number
  with(changes: { avatar: string }): PersonsStep
}
