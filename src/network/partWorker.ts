import type { Task } from './openPartReader'
import { PartReader } from './PartReader'

// A thread of its own, so that the page stays quick while a large file comes.
let reader: PartReader

addEventListener('message', async ({ data: task }: MessageEvent<Task>) => {
  try {
    if (task.step === 'begin') reader = new PartReader(task.info, task.key)
    else if (task.step === 'add') postMessage({ result: await reader.add(task.bytes) })
    else if (task.step === 'finish') postMessage({ result: await reader.finish() })
    else {
      const result = await reader.read(task.part, task.enciphered)
      postMessage({ result }, { transfer: [result.bytes.buffer] })
    }
  } catch (error) {
    postMessage({ error })
  }
})
