import type { Reporter, SerializedError, TestModule } from 'vitest/node'

/** Ends a run with a plain count, for tools that read no other line. */
export class ClosingLine implements Reporter {
  onTestRunEnd(modules: readonly TestModule[], errors: readonly SerializedError[]) {
    const states = modules.flatMap((module) =>
      [...module.children.allTests()].map((test) => test.result().state),
    )
    const count = (state: string) => states.filter((each) => each === state).length
    // A file that does not even load has no tests that could fail, and an error may belong to none.
    const broken = modules.filter((module) => module.errors().length > 0).length + errors.length
    const skipped = states.length - count('passed') - count('failed')
    const line = `${count('passed')} passed, ${count('failed') + broken} failed`
    console.log(skipped > 0 ? `${line}, ${skipped} skipped` : line)
  }
}
