import { readdirSync } from 'node:fs'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import { configurationFile } from './tooling/configuration.ts'
import { contentPolicy } from './tooling/contentPolicy.ts'
import { firstPage } from './tooling/firstPage.ts'
import { installation } from './tooling/installation.ts'
import { languageFiles } from './tooling/languages.ts'
import { lateScripts } from './tooling/lateScripts.ts'
import { miniProgramPackages } from './tooling/miniProgramPackages.ts'
import { pictures } from './tooling/pictures.ts'
import { practiceBank } from './tooling/practiceBank.ts'
import { reactCompiler } from './tooling/reactCompiler.ts'
import { scriptFrame } from './tooling/scriptFrame.ts'

export default defineConfig(({ mode }) => ({
  base: './',
  publicDir: false,
  // An address of digits has no passkeys.
  server: { host: 'localhost' },
  plugins: [
    react(),
    reactCompiler(),
    languageFiles(),
    configurationFile(),
    pictures(),
    miniProgramPackages(),
    scriptFrame(),
    lateScripts(),
    installation(),
    firstPage(),
    contentPolicy(),
    practiceBank(),
  ],
  worker: { format: 'es' },
  // What Vite finds only later makes it load the page anew, and whoever had signed in has to do it again.
  optimizeDeps: { entries: ['index.html', 'dev/*.html', 'src/**/*Worker.ts'] },
  build: {
    rolldownOptions: {
      input: pagesOf(mode),
      output: {
        codeSplitting: { groups: files },
        // Some servers don't know what .mjs is.
        assetFileNames: ({ names: [name] }) =>
          `assets/[name]-[hash]${name?.endsWith('.mjs') ? '.js' : '[extname]'}`,
      },
    },
  },
}))

/**
 * How the application is cut into files, in the order in which people need them: each has what those before it don't have
 * yet, with all that it imports. What fewer than three screens share is cut by the build itself.
 */
const files = [
  // The same from one version to the next.
  { name: 'react', test: /node_modules\/(react|react-dom|scheduler)\// },
  { name: 'start', test: /src\/app\/startApp/ },
  { name: 'signIn', test: /src\/(signin|network)\// },
  // With its cards, which other areas draw.
  {
    name: 'home',
    test: /(MainScreen|HomeScreen|HomeReportSection|AvailableRoomsCard|TaskDashboardChartsView)\.tsx/,
  },
  // Forms and filters need a large library, and few screens a calendar or a wheel: the others don't wait for them.
  {
    name: 'common',
    test: /\/(src|lucide-react)\/(?!.*(dropdowns|forms|filters|people|units|calendar|Wheel))/,
    minShareCount: 3,
  },
  { name: 'forms', test: /\/src\/(?!.*(calendar|Wheel))/, minShareCount: 3 },
]

/** The journeys and the benchmark have pages of their own. The production build has no way to them. */
function pagesOf(mode: string) {
  if (mode === 'bench') return pagesIn('bench/pages')
  return mode === 'practice' ? ['index.html', ...pagesIn('dev')] : ['index.html']
}

const pagesIn = (folder: string) =>
  readdirSync(folder).flatMap((file) => (file.endsWith('.html') ? `${folder}/${file}` : []))
