import { useState } from 'react'
import { envValue } from '../../platform/configuration'
import type { EcardData } from '../../services/ecard/EcardReply'
import { useController, useControllerState, useNotices } from '../../state/hooks'
import { PullToRefresh } from '../../ui_kit/lists/PullToRefresh'
import { PageTitleBar } from '../../ui_kit/navigator/PageTitleBar'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { ChoiceStrip } from '../../ui_kit/tabs/ChoiceStrip'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'
import { EcardCardFace } from './EcardCardFace'
import { EcardController } from './EcardController'
import styles from './EcardScreen.module.css'

/** Somebody's electronic business card. On a golden card they can choose to hide their mobile number. */
export function EcardScreen({ args, close }: ScreenProps<'/eCard'>) {
  const t = useTexts()
  const card = useController(
    () => new EcardController(args),
    (card) => card.cardShown(),
  )
  const { data } = useControllerState(card)
  const [side, setSide] = useState(0)
  useNotices(card, () => {
    close()
    showStatusToast('error', t('error_connect_keycloak'))
  })
  const isGolden = hasGoldenCard(data)
  return (
    <main className={styles.page} data-golden={isGolden || undefined}>
      <PageTitleBar title="E-Card" />
      {isGolden && (
        <ChoiceStrip
          look="tabs"
          label="E-Card"
          choices={[t('with_sdt'), t('without_sdt')].map((label, id) => ({ id, label }))}
          chosenId={side}
          onChoose={setSide}
        />
      )}
      <PullToRefresh onRefresh={card.renewRequested}>
        <EcardCardFace card={card} hidePhone={isGolden && side === 1} />
      </PullToRefresh>
    </main>
  )
}

/** People with the job `BANK_OWN_JOB_CODE` have a golden card. Without this setting, nobody has one. */
function hasGoldenCard({ ecard }: EcardData) {
  const bankOwnJobCode = envValue('BANK_OWN_JOB_CODE', '')
  return bankOwnJobCode !== '' && ecard?.employee?.jobCode === bankOwnJobCode
}
