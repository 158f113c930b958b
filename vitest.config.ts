import { defineConfig } from 'vitest/config'
import { ClosingLine } from './tooling/ClosingLine.ts'

/** Far more than any step takes: a busy machine must not fail a test. */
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
          // After the unit tests, and with room for the browser that each file starts.
          sequence: { groupOrder: 1 },
          maxWorkers: '50%',
          // For the practice bank and, through its environment, for Chromium.
          env: { TZ: 'Asia/Ho_Chi_Minh' },
        },
      },
    ],
  },
})
