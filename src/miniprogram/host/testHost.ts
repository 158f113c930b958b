import { createContext, Script } from 'node:vm'
import type { OpenScriptContext } from '../../platform/scriptContext'
import type { MiniAppStage } from '../protocol/MiniAppStage'
import { type Envelope, MiniAppHost } from './MiniAppHost'
import { writeVlpkPackage } from './VlpkPackage'

/** Runs scripts in Node for tests, each in a context of its own. */
const openNodeContext: OpenScriptContext = async (onPost) => {
  const post = (data: unknown, type?: string) => queueMicrotask(() => onPost(String(data), type))
  const context = createContext({ postMessage: post, setTimeout })
  return {
    evaluate: async (script) => void new Script(script).runInContext(context),
    invoke: (name, ...given) => context[name](...structuredClone(given)),
    release: () => {},
  }
}

const metrics = {
  window: { width: 390, height: 844, padding: { top: 0, bottom: 0 } },
  devicePixelRatio: 2,
  darkMode: false,
}

export const bareStage = (): MiniAppStage => ({
  isInFront: true,
  viewport: { width: 390, height: 844 },
  open: () => ({ close() {}, gone: new Promise(() => {}) }),
  show: async () => undefined,
  leave() {},
})

/**
 * Starts a host without a browser. `said` holds the messages to the script, `asked` those from the script. `say` hands
 * the host a message as if the script had sent it.
 *
 *   const { host, said, say } = await startHost()
 *   await say('diff_data', { diffs: [{ hashCode: 7, attributes: {} }] })
 */
export async function startHost({ script = '', stage = bareStage(), files = {}, before }: TestedHost = {}) {
  const said: Envelope[] = []
  const asked: Envelope[] = []
  const host = new MiniAppHost(stage, async (onPost) => {
    const context = await openNodeContext((data, type) => {
      if (type === '$engine') asked.push(JSON.parse(data))
      onPost(data, type)
    })
    const invoke = (name: string, ...given: readonly unknown[]) => {
      if (name === 'onMessage') said.push(JSON.parse(`${given[0]}`))
      context.invoke(name, ...given)
    }
    return { ...context, invoke }
  })
  const contents = { 'main.dart.js': `engineScope.postMessage = () => {}; ${script}`, ...files }
  const encoder = new TextEncoder()
  await host.loadPackage(
    await writeVlpkPackage(
      new Map(Object.entries(contents).map(([name, text]) => [name, encoder.encode(text)])),
    ),
  )
  before?.(host)
  await host.start({ featureId: '' }, metrics)
  const say = (type: string, message: unknown) => host.onMessage(JSON.stringify({ type, message }))
  return { host, said, asked, say }
}

interface TestedHost {
  /** Runs as the main script. By default, the script ignores the messages of the host. */
  readonly script?: string
  readonly stage?: MiniAppStage
  /** Further files of the package. */
  readonly files?: Readonly<Record<string, string>>
  /** Called before the script starts. */
  before?(host: MiniAppHost): void
}
