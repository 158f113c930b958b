import { useContext, useState } from 'react'
import routeTypes from '../../src/shared/routes.ts?raw'
import { providePushTargets } from '../../src/signin/push/pushTargets'
import pushTargetTypes from '../../src/signin/push/pushTargets.ts?raw'
import { useModalTitleId } from '../../src/ui_kit/dialogs/Modal'
import { PopupDialog } from '../../src/ui_kit/dialogs/PopupDialog'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'
import { Place } from '../../src/ui_kit/navigator/Place'
import type { RouteName, Routes } from '../../src/ui_kit/navigator/routes'

/**
 * Plain pages for every screen, menu entry and push target that no area has built. Each shows what it was
 * handed, so that those who lead to it can be tried by themselves: screens that exist are `replaced` for that.
 */
export function registerStandIns(replaced: readonly string[] = []) {
  const awaited = routeNames().filter((name) => !navigation.has(name) || replaced.includes(name))
  const screens: Routes = Object.fromEntries(
    awaited.map((name) => [
      name,
      () =>
        ({ args, close }: { args: unknown; close(result: unknown): void }) => (
          <StandIn name={name} args={args} close={close} />
        ),
    ]),
  )
  navigation.register(screens)

  const targets = Object.fromEntries(
    pushTargetNames().map((name) => [
      name,
      (value: unknown) => void navigation.openPage(() => <StandIn name={name} args={value} />),
    ]),
  )
  providePushTargets(async () => ({ ...targets, ...(await import('../../src/app/pushTargets')).pushTargets }))
}

// Nothing is left of types in the running application, so their text tells the names.
const routeNames = () => namesIn(routeTypes, /^ {4}'?([\w/-]+)'?: Route\b/gm) as RouteName[]
const pushTargetNames = () => namesIn(pushTargetTypes, /^ {2}(\w+)\(.*\): unknown$/gm)
const namesIn = (source: string, line: RegExp) => [...source.matchAll(line)].map(([, name]) => name ?? '')

function StandIn({ name, args, close }: { name: string; args: unknown; close?(result: unknown): void }) {
  const [note, setNote] = useState('')
  const { layer } = useContext(Place)
  const isInDialog = useModalTitleId() !== undefined
  // A card of the home page, a row of the settings.
  if (/^\w+\//.test(name)) return <h2>{name}</h2>
  const content = (
    <main style={{ padding: 'var(--w-16)' }}>
      <h1>{name}</h1>
      <output>{JSON.stringify(args)}</output>
      <p>
        <input aria-label="Note" value={note} onChange={({ target }) => setNote(target.value)} />
      </p>
      {close && note && (
        <button type="button" onClick={() => close(JSON.parse(note))}>
          Give it back
        </button>
      )}
    </main>
  )
  const needsFrame = layer?.kind === 'overlay' && !isInDialog
  return needsFrame ? <PopupDialog label={name}>{content}</PopupDialog> : content
}
