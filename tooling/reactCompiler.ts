import { transformAsync } from '@babel/core'
import type { Plugin } from 'vite'

/** React's compiler, a plugin of Babel: components draw anew only what has changed, without a word in the code. */
export const reactCompiler = (): Plugin => ({
  name: 'react-compiler',
  enforce: 'pre',
  applyToEnvironment: ({ config }) => config.consumer === 'client',
  config: () => ({ optimizeDeps: { include: ['react/compiler-runtime'] } }),
  transform: {
    // Components and hooks are known by their names.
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
