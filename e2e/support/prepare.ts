import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { TestProject } from 'vitest/node'
import { build } from '../../tooling/build.ts'
import { chromiumPath } from '../../tooling/chromium.ts'

/** Runs once before all tests of this folder: builds the application for them, and finds the browser. */
export default async function prepare(project: TestProject) {
  project.provide('chromium', chromiumPath())
  const folder = await mkdtemp(join(tmpdir(), 'tessel-'))
  project.provide('build', folder)
  await build('practice', folder)
  return () => rm(folder, { recursive: true })
}

declare module 'vitest' {
  export interface ProvidedContext {
    /** The path of the browser's program. */
    chromium: string
    /** The folder of the built application. */
    build: string
  }
}
