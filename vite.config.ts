import { readdirSync } from 'node:fs'
import babel from '@rolldown/plugin-babel'
import react, { reactCompilerPreset } from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import { configurationFile } from './tooling/configuration.ts'
import { firstPage } from './tooling/firstPage.ts'
import { languageFiles } from './tooling/languages.ts'
import { pictures } from './tooling/pictures.ts'
import { practiceBank } from './tooling/practiceBank.ts'

export default defineConfig(({ mode }) => ({
  base: './',
  publicDir: false,
  server: { host: '127.0.0.1' },
  plugins: [
    react(),
    babel({ presets: [reactCompilerPreset()] }),
    languageFiles(),
    configurationFile(),
    pictures(),
    firstPage(),
    practiceBank(),
  ],
  build: {
    rolldownOptions: {
      input: pagesOf(mode),
    },
  },
}))

/** The journeys and the benchmark have pages of their own. The production build has no way to them. */
function pagesOf(mode: string) {
  if (mode === 'bench') return pagesIn('bench/pages')
  return mode === 'practice' ? ['index.html', ...pagesIn('dev')] : ['index.html']
}

const pagesIn = (folder: string) =>
  readdirSync(folder).flatMap((file) => (file.endsWith('.html') ? `${folder}/${file}` : []))
