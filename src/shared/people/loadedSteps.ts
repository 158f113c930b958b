import type { UserImageModel } from '../../services/files/UserImageModel'
import { Loaded } from '../../state/Loaded'

/**
 * Loads the steps of everybody who has worked on a document or a text. The pictures of these people load afterwards, so
 * that the steps appear sooner. When the steps reload, they keep the known pictures until new ones arrive.
 *
 *   readonly history = this.own(
 *     loadedSteps(
 *       (signal) => this.documents.getDetailComments(this.document, signal),
 *       (people) => this.pictures.findProfileImages(people),
 *     ),
 *   )
 */
export function loadedSteps<History extends StepLists>(
  ask: (signal: AbortSignal) => Promise<History>,
  findPictures: (userIds: readonly number[]) => Promise<readonly UserImageModel[]>,
) {
  let known: readonly UserImageModel[] = []
  const steps: Loaded<History> = new Loaded(async (signal) => {
    const history = await ask(signal)
    void addPictures(history)
    return withPictures(history, known)
  })
  const addPictures = async (history: History) => {
    const found = await findPictures(peopleIn(history))
    if (found.length === 0) return
    known = found
    // Steps that are still loading get these pictures when they arrive.
    if (steps.state.status !== 'loading') steps.change((shown) => withPictures(shown, found))
  }
  return steps
}

/** Returns one id for each step. A person with several steps appears several times. */
const peopleIn = (history: StepLists) =>
  kindsOfSteps.flatMap((kind) => history[kind].map(({ empVhrId }) => empVhrId))

/** Adds the known pictures to the steps of their people. */
function withPictures<History extends StepLists>(
  history: History,
  pictures: readonly UserImageModel[],
): History {
  if (pictures.length === 0) return history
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
