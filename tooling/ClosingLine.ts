import type { Reporter, SerializedError, TestModule } from 'vitest/node'

/** Prints a plain count at the end of a run, for tools that read only the last line. */
export class ClosingLine implements Reporter {
  onTestRunEnd(modules: readonly TestModule[], errors: readonly SerializedError[]) {
    const states = modules.flatMap((module) =>
      [...module.children.allTests()].map((test) => test.result().state),
    )
    const count = (state: string) => states.filter((each) => each === state).length
    // Files that couldn't be loaded and errors outside of tests also count as failures.
    const broken = modules.filter((module) => module.errors().length > 0).length + errors.length
    const skipped = states.length - count('passed') - count('failed')
    const line = `${count('passed')} passed, ${count('failed') + broken} failed`
    console.log(skipped > 0 ? `${line}, ${skipped} skipped` : line)
  }
}
