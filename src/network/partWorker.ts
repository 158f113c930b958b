import type { Task } from './openPartReader'
import { PartReader } from './PartReader'

// A thread of its own, so that the page stays quick while a large file comes.
let reader: PartReader

addEventListener('message', async ({ data: task }: MessageEvent<Task>) => {
  try {
    if (task.step === 'begin') {
      reader = new PartReader(task.info, task.key, tellProgress)
    } else if (task.step === 'fetch') {
      postMessage({ result: await reader.fetch(task.address, task.init, task.room) })
    } else if (task.step === 'read') {
      const result = await reader.read(task.part)
      postMessage({ result }, { transfer: [result.bytes.buffer] })
    } else if (task.step === 'add') {
      const result = await reader.add(task.bytes)
      postMessage({ result }, { transfer: [result] })
    } else {
      postMessage({ result: await reader.finish() })
    }
  } catch (error) {
    postMessage({ error })
  }
})

let progress = 0
let toldAt = 0

/** Not more often than somebody can see. */
function tellProgress(bytes: number) {
  progress += bytes
  if (performance.now() - toldAt < 100) return
  postMessage({ progress })
  progress = 0
  toldAt = performance.now()
}
