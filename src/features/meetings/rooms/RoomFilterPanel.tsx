import { useState } from 'react'
import { useFilling } from '../../../shared/filters/useFilling'
import { ButtonPair } from '../../../ui_kit/buttons/ButtonPair'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { PanelOverList } from '../../../ui_kit/panes/ListWithDetail'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { MeetingRoomController } from './MeetingRoomController'
import { filterInForce, roomFilter, searchFor } from './roomFilter'
import styles from './TabletRooms.module.css'

export function RoomFilterPanel({ list }: { list: MeetingRoomController }) {
  const t = useTexts()
  const [filter] = useState(() => roomFilter(list))
  const [start] = useState(() => filterInForce(list))
  const { fields, values } = useFilling(filter, start)
  const leave = () => list.panelShown(null)
  return (
    <PanelOverList label={t('text_filter')} onLeave={leave}>
      <header className={styles.panelHeader}>
        <h2>{t('text_filter')}</h2>
        <button type="button" onClick={leave}>
          {t('cancel')}
        </button>
      </header>
      {fields}
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('delete_filter')}
          confirmLabel={t('confirm')}
          onCancel={() => searchFor(list, filter.cleared, filter)}
          onConfirm={() => searchFor(list, values, filter)}
        />
      </DialogFooter>
    </PanelOverList>
  )
}
