import { useContext, useState } from 'react'
import { useModalTitleId } from '../../src/ui_kit/dialogs/Modal'
import { PopupDialog } from '../../src/ui_kit/dialogs/PopupDialog'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'
import { Place } from '../../src/ui_kit/navigator/Place'
import type { RouteName, Routes } from '../../src/ui_kit/navigator/routes'

/**
 * Replaces screens by plain pages, which show the arguments that they receive. So a test can check what another screen
 * opens, without loading the real screens.
 */
export function registerStandIns(names: readonly RouteName[]) {
  const screens: Routes = Object.fromEntries(
    names.map((name) => [
      name,
      () =>
        ({ args, close }: { args: unknown; close(result: unknown): void }) => (
          <StandIn name={name} args={args} close={close} />
        ),
    ]),
  )
  navigation.register(screens)
}

function StandIn({ name, args, close }: { name: string; args: unknown; close(result: unknown): void }) {
  const [note, setNote] = useState('')
  const { layer } = useContext(Place)
  const isInDialog = useModalTitleId() !== undefined
  // A name such as "home/missions" is only a part of another screen: a card of the home page, or a row of the settings.
  if (/^\w+\//.test(name)) return <h2>{name}</h2>
  const content = (
    <main style={{ padding: 'var(--w-16)' }}>
      <h1>{name}</h1>
      <output>{JSON.stringify(args)}</output>
      <search>
        <input aria-label="Note" value={note} onChange={({ target }) => setNote(target.value)} />
      </search>
      {note && (
        <button type="button" onClick={() => close(JSON.parse(note))}>
          Give it back
        </button>
      )}
    </main>
  )
  const needsFrame = layer?.kind === 'overlay' && !isInDialog
  return needsFrame ? <PopupDialog label={name}>{content}</PopupDialog> : content
}
