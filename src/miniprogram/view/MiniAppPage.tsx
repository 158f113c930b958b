import { type ReactNode, useSyncExternalStore } from 'react'
import { useControllerState } from '../../state/hooks'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'
import type { MiniAppPageState } from '../protocol/MiniAppPageState'
import { RoomContext } from '../renderer/Box'
import { ElementView } from '../renderer/ElementView'
import { part } from '../renderer/elementReaders'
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
  /** Shown until the script has described the page. */
  placeholder?: ReactNode
}

function Body({ scaffold }: { scaffold: MiniAppElementHolder }) {
  const { node } = useSyncExternalStore(scaffold.subscribe, () => scaffold.state)
  return part(toMap(node.attributes), 'body', scaffold)
}
