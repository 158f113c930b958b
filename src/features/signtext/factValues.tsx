import { Fragment } from 'react'
import { formatDateText } from '../../models/dates'
import type { Pic } from '../../services/sign/Pic'
import { SignList, SignPart } from '../../services/sign/SignList'
import { PeopleLink } from '../../shared/contact/PeopleLink'
import { Processors } from '../../shared/signtext/Processors'
import { textStatusColor } from '../../shared/signtext/textStatusColor'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './factValues.module.css'
import type { ShownText } from './rules'

/** The state of a text, who is working on it, and whether its seal is missing. */
export function TextState({ detail, type, subType }: ShownText) {
  const { state, textState, pic, sealRequired, sealStatus, sealStatusName } = detail
  const isComing = subType === SignPart.comingSoon
  return (
    <div className={styles.states}>
      <span
        className={styles.state}
        style={{ background: isComing ? 'var(--waiting)' : textStatusColor(type, state) }}
      >
        {isComing ? 'Sắp tới lượt xử lý' : textState}
      </span>
      {type === SignList.submitted && state === 1 && <Processors pic={pic} state={state} />}
      {type === SignList.promulgation && sealRequired === 1 && (
        <span className={styles.seal} data-missing={sealStatus === 1 || undefined}>
          {sealStatusName}
        </span>
      )}
    </div>
  )
}

/** The people whose turn is before the reader's, and when they received the text. */
export function WaitingFor({ pic }: { pic: readonly Pic[] }) {
  const t = useTexts()
  return pic.map(({ nameProcess, typeProcess, ids, receiveDate }, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a person may be listed twice, and the order never changes
    <Fragment key={index}>
      <PeopleLink name={nameProcess} people={{ type: typeProcess, ids }} /> ({t('sent_at')}:{' '}
      {formatDateText('HH:mm - dd/MM/yyyy', receiveDate)}){index < pic.length - 1 && ','}
      <br />
    </Fragment>
  ))
}

export function YesOrNo({ isYes }: { isYes: boolean }) {
  const t = useTexts()
  return t(isYes ? 'yes' : 'no')
}
