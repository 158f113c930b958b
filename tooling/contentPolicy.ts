import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'

/**
 * The sources from which built pages may load. Browsers refuse everything else, such as scripts that somebody has put
 * into a text.
 */
const policy = {
  'default-src': ["'none'"],
  // `policyFor` adds the hash of each script that is a part of the page itself.
  'script-src': ["'self'"],
  'style-src': ["'self'"],
  'font-src': ["'self'"],
  'manifest-src': ["'self'"],
  'img-src': ["'self'", 'data:', 'blob:'],
  // The bank's services. README.md shows the header with which a server allows only their addresses.
  'connect-src': ["'self'", 'https:'],
  // The scripts of mini-programs run in a frame without an origin.
  'frame-src': ["'self'"],
  'base-uri': ["'none'"],
  'form-action': ["'none'"],
}

/** Writes the policy into each page. This plugin comes after all others that change pages. */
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
