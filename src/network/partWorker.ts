import { answerQuestions } from '../platform/threads'
import type { Task } from './openPartReader'
import { PartReader } from './PartReader'

// A thread of its own, so that the page stays quick while a large file comes.
let reader: PartReader

answerQuestions<Task>((task) => {
  switch (task.step) {
    case 'begin':
      reader = new PartReader(task.info, task.key, tellProgress)
      return
    case 'fetch':
      return reader.fetch(task.part, task.address, task.init)
    case 'take':
      return reader.take(task.part)
    case 'join':
      return reader.join(task.content)
    case 'finish':
      return reader.finish()
  }
})

let progress = 0
let toldAt = 0

/** Not more often than somebody can see. */
function tellProgress(bytes: number) {
  progress += bytes
  if (performance.now() - toldAt < 100) return
  postMessage(progress)
  progress = 0
  toldAt = performance.now()
}
