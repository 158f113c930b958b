import { useControllerState } from '../../state/hooks'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { ExpandableSection } from '../../ui_kit/sections/ExpandableSection'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { IndividualRecipientsSection } from './IndividualRecipientsSection'
import { chooseGroups } from './RecipientGroupPicker'
import { SelectedGroupsPanel } from './SelectedGroupsPanel'
import { SuperiorRecipientsSection } from './SuperiorRecipientsSection'
import { TransferCommentBlock } from './TransferCommentBlock'
import type { TransferController } from './TransferController'
import styles from './TransferRecipientsPanel.module.css'

export function TransferRecipientsPanel({ transfer }: { transfer: TransferController }) {
  const t = useTexts()
  const { groups } = useControllerState(transfer)
  return (
    <div className={styles.panel}>
      <SuperiorRecipientsSection transfer={transfer} />
      <IndividualRecipientsSection transfer={transfer} />
      <ExpandableSection title={t('transfer_individual_group')} count={groups.length || undefined}>
        <div className={styles.section}>
          <SelectedGroupsPanel transfer={transfer} />
          <PrimaryButton look="tinted" onClick={() => chooseGroups(transfer)}>
            {t('choose_individual_group')}
          </PrimaryButton>
        </div>
      </ExpandableSection>
      <TransferCommentBlock transfer={transfer} />
    </div>
  )
}
