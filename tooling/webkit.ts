import { type ChildProcess, execFile, spawn } from 'node:child_process'
import { existsSync, readdirSync } from 'node:fs'
import { writeFile } from 'node:fs/promises'
import { promisify } from 'node:util'
import { freePort } from './freePort.ts'

/**
 * Opens a window of WebKit, the engine of every browser on iPhone and iPad, on a screen that nobody sees. It needs
 * Debian's packages `webkit2gtk-driver`, `xvfb` and `xdotool`.
 *
 *   const webkit = await startWebKit()
 *   await webkit.resize({ width: 1194, height: 834 })
 *   await webkit.open('http://127.0.0.1:5173/')
 *   await webkit.run((name) => document.querySelector(name)?.textContent, 'h1')
 */
export async function startWebKit() {
  const binary = browserPath()
  if (!binary || !existsSync('/usr/bin/WebKitWebDriver') || !existsSync('/usr/bin/Xvfb')) {
    throw new Error('WebKit is missing here. Debian: apt-get install webkit2gtk-driver xvfb xdotool')
  }
  const port = await freePort(7780)
  const display = `:${port}`
  const started: ChildProcess[] = [
    spawn('Xvfb', [display, '-screen', '0', '1400x1000x24'], { stdio: 'ignore' }),
    spawn('WebKitWebDriver', [`--port=${port}`], {
      stdio: 'ignore',
      env: { ...process.env, DISPLAY: display },
    }),
  ]
  const ask = async (method: string, path: string, body?: object) => {
    const sent = { method, body: body && JSON.stringify(body) }
    const { value } = await (await fetch(`http://127.0.0.1:${port}/session${path}`, sent)).json()
    if (value?.error) throw new Error(`${value.error}: ${value.message}`)
    return value
  }
  const browser = { binary, args: ['--automation'] }
  const capabilities = { alwaysMatch: { 'webkitgtk:browserOptions': browser } }
  const { sessionId } = await untilItAnswers(() => ask('POST', '', { capabilities }))
  const session = `/${sessionId}`
  // There is no window manager that focuses the window. Without the focus, fields don't notice that they are in use.
  await promisify(execFile)('xdotool', ['search', '--onlyvisible', '--class', 'MiniBrowser', 'windowfocus'], {
    env: { ...process.env, DISPLAY: display },
  })
  const find = async (name: string) => {
    const places = [
      '@aria-label',
      '@alt',
      '@placeholder',
      '@value',
      'text()[normalize-space()',
      'normalize-space()',
    ]
    const is = places.map((place) => `${place}=${JSON.stringify(name)}${place.includes('[') ? ']' : ''}`)
    // The innermost element with this name, on the top page.
    const value = `(//*[${is.join(' or ')}][not(*[normalize-space()=${JSON.stringify(name)}])])[last()]`
    return (await ask('POST', `${session}/element`, { using: 'xpath', value }))[elementKey]
  }

  /** Runs the function in the page, and waits for its result. */
  const run = <Given extends unknown[], Value>(
    inPage: (...given: Given) => Value,
    ...args: Given
  ): Promise<Awaited<Value>> =>
    ask('POST', `${session}/execute/sync`, { script: `return (${inPage})(...arguments)`, args })

  return {
    open: (url: string) => ask('POST', `${session}/url`, { url }),

    /** Returns the size of the page. The window can't be narrower than 447 pixels. */
    async resize(size: { width: number; height: number }) {
      await ask('POST', `${session}/window/rect`, { x: 0, y: 0, ...size })
      return run(() => ({ width: innerWidth, height: innerHeight }))
    },

    run,

    /** Taps the element with this label, text or value, as soon as it has stopped moving and nothing covers it. */
    tap: (name: string) =>
      untilItAnswers(async () => {
        const origin = { [elementKey]: await find(name) }
        // In the page, this object becomes the element itself.
        if (!(await run(takesTaps, origin as unknown as Element))) throw new Error(`${name} takes no taps`)
        const place = { type: 'pointerMove', origin, x: 0, y: 0 }
        const press = [place, { type: 'pointerDown', button: 0 }, { type: 'pointerUp', button: 0 }]
        const finger = { type: 'pointer', id: 'finger', parameters: { pointerType: 'mouse' }, actions: press }
        await ask('POST', `${session}/actions`, { actions: [finger] })
      }),

    type: (hint: string, text: string) =>
      untilItAnswers(async () => ask('POST', `${session}/element/${await find(hint)}/value`, { text })),

    sees: (name: string) => untilItAnswers(() => find(name)),

    /** Waits for a text that contains this part. */
    reads: (part: string) =>
      untilItAnswers(async () => {
        const isThere = await run((part) => document.body.textContent.includes(part), part)
        if (!isThere) throw new Error(`No text contains "${part}"`)
      }),

    async picture(path: string) {
      await writeFile(path, Buffer.from(await ask('GET', `${session}/screenshot`), 'base64'))
    },

    async close() {
      await ask('DELETE', session)
      for (const program of started) program.kill()
    },
  }
}

/** The key that marks an element in the driver's protocol. */
const elementKey = 'element-6066-11e4-a52e-4f735466cecf'

/** Whether the element stands still and nothing covers it. Runs in the page. */
async function takesTaps(element: Element) {
  element.scrollIntoView({ block: 'nearest' })
  const before = element.getBoundingClientRect()
  await new Promise((resolve) => setTimeout(resolve, 300))
  const { x, y, width, height } = element.getBoundingClientRect()
  const onTop = document.elementFromPoint(x + width / 2, y + height / 2)
  const isOnTop = element.contains(onTop) || onTop?.contains(element)
  return isOnTop && x === before.x && y === before.y
}

/**
 * Repeats a call until it succeeds, for about 20 seconds. The driver, the virtual screen and each page need time to
 * start.
 */
async function untilItAnswers<Value>(ask: () => Promise<Value>) {
  for (let tries = 0; ; tries++) {
    try {
      return await ask()
    } catch (error) {
      if (tries === 80) throw error
      await new Promise((resolve) => setTimeout(resolve, 250))
    }
  }
}

/** The browser is in a folder of WebKit, beside the libraries for the machine's processor. */
function browserPath() {
  const libraries = readdirSync('/usr/lib').map((folder) => `/usr/lib/${folder}`)
  const engines = libraries.flatMap((folder) =>
    folder.endsWith('-linux-gnu') ? readdirSync(folder).map((name) => `${folder}/${name}`) : [],
  )
  const browsers = engines
    .filter((path) => path.includes('/webkit2gtk-'))
    .map((path) => `${path}/MiniBrowser`)
  return browsers.findLast((path) => existsSync(path))
}
