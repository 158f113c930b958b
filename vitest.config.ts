import { defineConfig } from 'vitest/config'
import { ClosingLine } from './tooling/ClosingLine.ts'

/** Far longer than any step takes, so that no test fails on a busy machine. */
const patience = { testTimeout: 90_000, hookTimeout: 90_000, expect: { poll: { timeout: 20_000 } } }

export default defineConfig({
  test: {
    reporters: ['default', new ClosingLine()],
    projects: [
      {
        test: {
          ...patience,
          name: 'unit',
          include: ['{src,practice_bank,tooling}/**/*.test.{ts,tsx}'],
        },
      },
      {
        test: {
          ...patience,
          name: 'journeys',
          include: ['e2e/**/*.test.ts'],
          globalSetup: 'e2e/support/prepare.ts',
          // These run after the unit tests. Each file also starts a browser, which needs a processor.
          sequence: { groupOrder: 1 },
          maxWorkers: '50%',
          // The practice bank needs this, and Chromium, which inherits it.
          env: { TZ: 'Asia/Ho_Chi_Minh' },
        },
      },
    ],
  },
})
