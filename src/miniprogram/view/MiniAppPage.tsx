import { type ReactNode, useSyncExternalStore } from 'react'
import { useControllerState } from '../../state/hooks'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'
import type { MiniAppPageState } from '../protocol/MiniAppPageState'
import { RoomContext } from '../renderer/Box'
import { ElementView } from '../renderer/ElementView'
import { part } from '../renderer/elementReaders'
import type { Fills } from '../renderer/kinds'
import { fillsOf } from '../renderer/readElement'
import { toMap } from '../values/readers'
import styles from './MiniAppPage.module.css'

/** A page of a mini-program, or the content of a dialog or sheet, which has no frame of its own. */
export function MiniAppPage({ page, isDialog = false, placeholder }: MiniAppPageProps) {
  const t = useTexts()
  const { scaffold, overlays } = useControllerState(page)
  if (!scaffold) return placeholder ?? <div className={styles.blank} />
  const layers = (
    <>
      {isDialog ? <Body scaffold={scaffold} /> : <ElementView element={scaffold} />}
      {overlays.map((overlay) => (
        <div key={overlay.key} className={styles.overlay}>
          <RoomContext value={{ x: 'tight', y: 'tight' }}>
            <ElementView element={overlay} />
          </RoomContext>
        </div>
      ))}
    </>
  )
  if (isDialog) return layers
  return (
    <main className={styles.page}>
      <h1>{t('parley_text')}</h1>
      {layers}
    </main>
  )
}

interface MiniAppPageProps {
  page: MiniAppPageState
  isDialog?: boolean
  /** Until the script has described the page. */
  placeholder?: ReactNode
}

function Body({ scaffold }: { scaffold: MiniAppElementHolder }) {
  const { node } = useSyncExternalStore(scaffold.subscribe, () => scaffold.state)
  return part(toMap(node.attributes), 'body', scaffold)
}

/** Whether the content of a dialog or sheet takes all the room along an axis: only a frame of that size has it. */
export function useIsFilled(page: MiniAppPageState | undefined, axis: keyof Fills) {
  const scaffold = useSyncExternalStore(page?.subscribe ?? hearNothing, () => page?.state.scaffold)
  return useSyncExternalStore(scaffold?.subscribe ?? hearNothing, () => {
    const body = toMap(toMap(scaffold?.state.node.attributes)?.body)
    return scaffold && body ? fillsOf(scaffold.store.partOf(scaffold, body))[axis] : false
  })
}

const hearNothing = () => () => {}
