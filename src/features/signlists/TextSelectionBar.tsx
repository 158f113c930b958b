import { useControllerState } from '../../state/hooks'
import { SelectionBar } from '../../ui_kit/lists/SelectionBar'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { SignListController } from './SignListController'
import { TickedSheet } from './TickedSheet'

/** Shows how many texts are ticked. On phones, a tap on the number lists them. */
export function TextSelectionBar({ selection }: { selection: SignListController }) {
  const { toSign } = useControllerState(selection)
  const { rows: ticked, ids } = useControllerState(selection.ticked)
  const { rows } = useControllerState(selection.list.texts)
  return (
    <SelectionBar
      count={ticked.length}
      areAllTicked={rows.length > 0 && rows.every(({ textId }) => ids.has(textId))}
      isResting={toSign !== null || rows.length === 0}
      onTickAll={() => selection.ticked.all(rows)}
      onCount={() => navigation.show((close) => <TickedSheet selection={selection} onClose={close} />)}
    />
  )
}
