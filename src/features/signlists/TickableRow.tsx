import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import type { TextList } from '../../shared/signlists/TextList'
import { useControllerState } from '../../state/hooks'
import type { Ticked } from '../../state/Ticked'
import { useLayout } from '../../ui_kit/look/useLayout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import rowStyles from '../../ui_kit/rows/ListRow.module.css'
import { TextCard } from './TextCard'

/** A text with a check box. On phones, a tap beside the box opens the text, but only for reading. */
export function TickableRow({ list, ticked, text, isLocked }: TickableRowProps) {
  const isTablet = useLayout() === 'tablet'
  const { ids } = useControllerState(ticked)
  const part = useControllerState(list)
  const { textId } = text
  const read = () => navigation.open('/DetailSignScreen', { textId, type: part.tabId, readOnly: true })
  return (
    <div className={rowStyles.row}>
      <TextCard
        text={text}
        place={part}
        isTicked={ids.has(textId)}
        isLocked={isLocked}
        onTick={() => ticked.toggle(text)}
        onOpen={isTablet ? undefined : read}
      />
    </div>
  )
}

interface TickableRowProps {
  list: TextList
  ticked: Ticked<DigitalSignModel>
  text: DigitalSignModel
  isLocked?: boolean
}
