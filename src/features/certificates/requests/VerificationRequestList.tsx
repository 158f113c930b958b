import { useEffect, useState } from 'react'
import { formatListDate } from '../../../models/dates'
import type { SignChallenge } from '../../../services/certificates/SignChallenge'
import { useController, useControllerState } from '../../../state/hooks'
import { Countdown } from '../../../ui_kit/codes/Countdown'
import { PagedListView } from '../../../ui_kit/lists/PagedListView'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import { ChoiceStrip } from '../../../ui_kit/tabs/ChoiceStrip'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { kindOf } from './requestKinds'
import { verificationSecondsLeft } from './secondsLeft'
import styles from './VerificationRequestList.module.css'
import { statusCodes, verificationRequests } from './verificationRequests'

type ListedStatus = keyof typeof statusCodes

const tabs = [
  { status: 'wait', label: 'requests_waiting' },
  { status: 'accepted', label: 'requests_accepted' },
  { status: 'reject', label: 'requests_rejected' },
  { status: 'overdue', label: 'requests_overdue' },
] as const

/** The requests to sign or seal with a key of this device. They may come from other applications, too. */
export function VerificationRequestList() {
  const t = useTexts()
  const [chosen, setChosen] = useState(0)
  const [list] = useState(verificationRequests)
  // Load the list each time, because people have only three minutes to answer a new request.
  useEffect(() => void list.load(statusCodes.wait), [list])
  const { totals } = useControllerState(list)
  const status = tabs[chosen]?.status ?? 'wait'
  const choose = (tab: number) => {
    setChosen(tab)
    void list.show(tab)
  }
  return (
    <main className={styles.page}>
      <PageTitleBar title={t('signature_verification')} />
      <ChoiceStrip
        look="tabs"
        label={t('signature_verification')}
        choices={tabs.map(({ label }, id) => ({ id, label: t(label), total: totals.get(`${id}`) }))}
        chosenId={chosen}
        onChoose={choose}
      />
      <PagedListView list={list}>
        {(request) => <RequestCard request={request} status={status} />}
      </PagedListView>
    </main>
  )
}

/** A waiting request shows the remaining seconds, and becomes overdue by itself. */
function RequestCard({ request, status }: { request: SignChallenge; status: ListedStatus }) {
  const t = useTexts()
  const countdown = useController(
    () => new Countdown(),
    (countdown) => status === 'wait' && countdown.start(verificationSecondsLeft(request.createDate)),
  )
  const { secondsLeft } = useControllerState(countdown)
  const isOver = status === 'wait' && verificationSecondsLeft(request.createDate) === 0
  const shown = isOver ? 'overdue' : status
  const { content, createDate, channel } = request
  return (
    <button
      type="button"
      className={styles.card}
      data-status={shown}
      onClick={() => navigation.openDetail('VerificationRequestScreen', { request, status: shown })}
    >
      <strong>{content || 'N/A'}</strong>
      <time>{formatListDate(createDate)}</time>
      <span>
        {t('verification_channel')}: <em>{channel}</em>
      </span>
      <span>
        {t('verification_kind')}: <em>{t(kindOf(request).name)}</em>
      </span>
      <span className={styles.status}>
        {t(tabs[statusCodes[shown]].label)}
        {shown === 'wait' && secondsLeft > 0 && ` (${secondsLeft})`}
      </span>
    </button>
  )
}
