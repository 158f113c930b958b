import { expect, test } from 'vitest'
import { startHost } from './testHost'

test('the script receives the size of the window first, then the messages from before its start', async () => {
  const { said } = await startHost({
    before: (host) => host.postMessage({ type: 'router', message: { event: 'requestRouteInit' } }),
  })
  expect(said.map(({ type }) => type)).toEqual(['window_info', 'router'])
})

test('after a message that fails, the next ones still work', async () => {
  const { host, say } = await startHost()
  await host.onMessage('{')
  await say('element_gc', 7)
  await say('frame_data', null)
  await say('text_editing_controller', { method: 'constructor', hashCode: 4, params: {} })
  expect(host.controllers.texts.objects.has(4)).toBe(true)
})

test('further scripts of the package are loaded when they are needed', async () => {
  const { host } = await startHost({
    files: { 'more.js': 'const more = 2', 'broken.js': 'throw new Error("no")' },
    script: `
      globalThis.results = []
      for (const name of ['more.js', 'broken.js', 'none.js']) dartDeferredLibraryLoader(
        name, () => results.push('has ' + name), () => results.push('lacks ' + name))`,
  })
  const results = async () => {
    const call = { event: 'callMethod', params: { callChain: ['results'], method: 'join' } }
    return JSON.parse(await host.invokeVLJS(call))
      .value.split(',')
      .sort()
  }
  await expect.poll(results).toEqual(['has more.js', 'lacks broken.js', 'lacks none.js'])
})

test('a script goes on, whatever it logs', async () => {
  const script =
    'const loop = {}; loop.inside = loop; console.log(loop, Object.create(null)); console.trace()'
  await expect(startHost({ script })).resolves.toBeDefined()
})

test('the script calls its own objects through the host', async () => {
  const { said, say } = await startHost({ script: 'globalThis.sums = { add: (a, b) => a + b }' })
  const call = (requestId: string, method: string) =>
    say('vljs', { requestId, event: 'callMethod', params: { callChain: ['sums'], method, args: [2, 3] } })
  await call('a', 'add')
  await call('b', 'subtract')
  expect(said.slice(-2)).toEqual([
    { type: 'vljs', message: { requestId: 'a', result: 5 } },
    { type: 'vljs', message: 'err' },
  ])
})

test('a script that calls an element gets an answer, even if its call is wrong', async () => {
  const { host, said, say } = await startHost()
  const pages = host.elementStore.decode({ name: 'mp_page_view', hashCode: 5 })
  pages.methods = { jumpToPage: ({ page }: { page: number }) => page.toFixed() }
  const call = (seqId: string, params: unknown) =>
    say('platform_view', {
      event: 'methodCall',
      hashCode: 5,
      method: 'jumpToPage',
      params,
      requireResult: true,
      seqId,
    })
  await call('a', { page: 2 })
  await call('b', {})
  const answers = said.flatMap(({ type, message }) => (type === 'platform_view' ? [message] : []))
  expect(answers).toEqual([
    { event: 'methodCallCallback', seqId: 'a', result: '2' },
    { event: 'methodCallCallback', seqId: 'b', result: null },
  ])
})
