import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'

/** What the built pages may load, and from where. A browser refuses everything else, also what comes with data. */
const policy = {
  'default-src': ["'none'"],
  // Scripts that stand in a page are allowed one by one, by their hash.
  'script-src': ["'self'"],
  'style-src': ["'self'"],
  'font-src': ["'self'"],
  'manifest-src': ["'self'"],
  'img-src': ["'self'", 'data:', 'blob:'],
  // The bank's services: README.md tells how a server names them exactly.
  'connect-src': ["'self'", 'https:'],
  // The scripts of mini-programs run in one, without an origin.
  'frame-src': ["'self'"],
  'base-uri': ["'none'"],
  'form-action': ["'none'"],
}

/** Writes the policy into each page. Stands behind all that changes pages. */
export function contentPolicy(): Plugin {
  return {
    name: 'content-policy',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler: (html) => html.replace('</title>', () => `</title>\n    ${policyFor(html)}`),
    },
  }
}

function policyFor(html: string) {
  const scripts = [...html.matchAll(/<script>(.*?)<\/script>/gs)].map(([, script]) => hashOf(script ?? ''))
  const lines = Object.entries({ ...policy, 'script-src': [...policy['script-src'], ...scripts] })
  const content = lines.map(([what, places]) => `${what} ${places.join(' ')}`).join('; ')
  return `<meta http-equiv="Content-Security-Policy" content="${content}" />`
}

export const hashOf = (script: string) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`
