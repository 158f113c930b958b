import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { TestProject } from 'vitest/node'
import { build } from '../../tooling/build.ts'
import { chromiumPath } from '../../tooling/chromium.ts'

/** Once for each run of the journeys: one build of the application for all of them, and the browser. */
export default async function prepare(project: TestProject) {
  project.provide('chromium', chromiumPath())
  const folder = await mkdtemp(join(tmpdir(), 'tessel-'))
  project.provide('build', folder)
  await build('practice', folder)
  return () => rm(folder, { recursive: true })
}

declare module 'vitest' {
  export interface ProvidedContext {
    /** The path of its program. */
    chromium: string
    /** The folder of the built application. */
    build: string
  }
}
