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
  // Passkeys need a host name instead of an IP address.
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
  // If Vite finds a dependency only later, it reloads the page, and people have to sign in again.
  optimizeDeps: { entries: ['index.html', 'dev/*.html', 'src/**/*Worker.ts'] },
  build: {
    rolldownOptions: {
      input: pagesOf(mode),
      output: {
        codeSplitting: { groups: files },
        // Some servers don't know the type of .mjs files.
        assetFileNames: ({ names: [name] }) =>
          `assets/[name]-[hash]${name?.endsWith('.mjs') ? '.js' : '[extname]'}`,
      },
    },
  },
}))

/**
 * How the application is divided into files, in the order in which people need them. Each contains its part and
 * everything that this imports, without what earlier files contain. The build itself divides code that fewer than three
 * screens share.
 */
const files = [
  // This file stays the same from one version to the next.
  { name: 'react', test: /node_modules\/(react|react-dom|scheduler)\// },
  { name: 'start', test: /src\/app\/startApp/ },
  { name: 'signIn', test: /src\/(signin|network)\// },
  // Contains the cards of the home page, which other areas draw.
  {
    name: 'home',
    test: /(MainScreen|HomeScreen|HomeReportSection|AvailableRoomsCard|TaskDashboardChartsView)\.tsx/,
  },
  // Forms and filters need a large library, and only few screens a calendar or a wheel. The other screens don't wait
  // for these.
  {
    name: 'common',
    test: /\/(src|lucide-react)\/(?!.*(dropdowns|forms|filters|people|units|calendar|Wheel))/,
    minShareCount: 3,
  },
  { name: 'forms', test: /\/src\/(?!.*(calendar|Wheel))/, minShareCount: 3 },
]

/** The journeys and the benchmark have pages of their own, which the production build doesn't contain. */
function pagesOf(mode: string) {
  if (mode === 'bench') return pagesIn('bench/pages')
  return mode === 'practice' ? ['index.html', ...pagesIn('dev')] : ['index.html']
}

const pagesIn = (folder: string) =>
  readdirSync(folder).flatMap((file) => (file.endsWith('.html') ? `${folder}/${file}` : []))
