// Runs a TypeScript file, which Node 20 can't: node tooling/run.js FILE
import { runnerImport } from 'vite'

await runnerImport(`./${process.argv[2]}`)
