import babel from '@rolldown/plugin-babel'
import react, { reactCompilerPreset } from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import { configurationFile } from './tooling/configuration.ts'
import { languageFiles } from './tooling/languages.ts'

// `vite build --mode practice` also builds the pages of dev/, for the journeys. The production build has
// no way to them.
export default defineConfig(({ mode }) => ({
  base: './',
  publicDir: false,
  plugins: [react(), babel({ presets: [reactCompilerPreset()] }), languageFiles(), configurationFile()],
  build: {
    rolldownOptions: {
      input: mode === 'practice' ? ['index.html', 'dev/tryout.html', 'dev/gallery.html'] : ['index.html'],
    },
  },
}))
