import { answerQuestions } from '../platform/threads'
import type { Task } from './openPartReader'
import { PartReader } from './PartReader'

// Runs in a thread of its own, so that the page stays responsive while a large file is loading.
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

/** Reports progress ten times a second at most. */
function tellProgress(bytes: number) {
  progress += bytes
  if (performance.now() - toldAt < 100) return
  postMessage(progress)
  progress = 0
  toldAt = performance.now()
}
