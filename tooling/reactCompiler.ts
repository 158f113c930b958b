import { transformAsync } from '@babel/core'
import type { Plugin } from 'vite'

/** Runs React's compiler, a plugin of Babel. With it, components only redraw what has changed. */
export const reactCompiler = (): Plugin => ({
  name: 'react-compiler',
  enforce: 'pre',
  applyToEnvironment: ({ config }) => config.consumer === 'client',
  config: () => ({ optimizeDeps: { include: ['react/compiler-runtime'] } }),
  transform: {
    // The compiler recognises components and hooks by their names.
    filter: { id: { include: /\.tsx?$/, exclude: /\/node_modules\// }, code: /\b(?:[A-Z]|use[A-Z])/ },
    async handler(code, id) {
      const result = await transformAsync(code, {
        filename: id,
        configFile: false,
        babelrc: false,
        plugins: ['babel-plugin-react-compiler'],
        parserOpts: { plugins: id.endsWith('x') ? ['typescript', 'jsx'] : ['typescript'] },
        sourceMaps: true,
      })
      return { code: result?.code ?? code, map: result?.map }
    },
  },
})
