import { join } from 'node:path'
import { createServer, type Plugin } from 'vite'
import { bundle } from './bundle.ts'
import { joinTexts } from './languages.ts'

const root = join(import.meta.dirname, '..')
const place = '<div id="root"></div>'

/**
 * Draws the sign-in page into index.html, in each language. A small script shows it and then starts the application.
 * The page of the development server doesn't contain it.
 */
export function firstPage(): Plugin {
  return {
    name: 'first-page',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      async handler(html, { path }) {
        if (path !== '/index.html') return html
        const [pages, script] = await Promise.all([drawPages(), bundle('src/app/firstPage/showFirstPage.ts')])
        // The mark at the beginning tells browsers that this is UTF-8, whatever the server says.
        return `\ufeff${html}`
          .replace(
            /<script type="module" (.*)src="(.*)"><\/script>/,
            '<link rel="modulepreload" $1href="$2">',
          )
          .replace(place, () => `${pages}${place}<script>${script}</script>`)
      },
    },
  }
}

async function drawPages() {
  const server = await createServer({
    root,
    configFile: false,
    logLevel: 'error',
    appType: 'custom',
    optimizeDeps: { noDiscovery: true },
    server: { middlewareMode: true, ws: false, watch: null },
  })
  const { drawFirstPage } = await server.ssrLoadModule('/src/app/firstPage/drawFirstPage.tsx')
  let pages = ''
  // Draw one page after the other, because only one language can be loaded at a time.
  for (const [code, texts] of Object.entries(joinTexts())) {
    pages += `<template lang="${code}">${await drawFirstPage(code, texts)}</template>`
  }
  await server.close()
  return pages
}
