import { Star } from 'lucide-react'
import { formatDateText, formatListDate } from '../../models/dates'
import { isUserOutsideUnit8497 } from '../../models/roles'
import { urgencyOf } from '../../services/documents/urgency'
import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import type { SignListSearch } from '../../services/sign/signListRequest'
import { PeopleLink } from '../../shared/contact/PeopleLink'
import { UrgencyTag } from '../../shared/documents/UrgencyTag'
import { Processors } from '../../shared/signtext/Processors'
import { orange, textStatusColor } from '../../shared/signtext/textStatusColor'
import { SessionStore } from '../../state/Session'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { type CardKind, cardKind, colorOfType, sentSince, timeLeft } from './cardRules'
import styles from './TextCard.module.css'

/**
 * What the lists tell about a text. A tap on it opens the text, one on a name tells who that is.
 *
 *   <TextCard text={text} place={search} onOpen={open} isTicked={ids.has(text.textId)} onTick={tick} />
 */
export function TextCard({ text, place, isChosen, isTicked, isLocked, onTick, onOpen }: TextCardProps) {
  const { textId, title, priorityId, state, receiveDate } = text
  const kind = cardKind(place.tabId, state)
  const heading = (
    <span className={styles.title}>
      <span className={styles.number}>{textId} - </span>
      {title}
    </span>
  )
  return (
    <div className={styles.card} data-kind={kind}>
      {onOpen ? (
        <button
          type="button"
          className={styles.open}
          aria-current={isChosen || undefined}
          onClick={() => onOpen()}
        >
          {heading}
        </button>
      ) : (
        heading
      )}
      <span className={styles.marks}>
        {kind === 'written' && place.states.some((each) => each === 91 || each === 92) && (
          <strong>{formatListDate(receiveDate)}</strong>
        )}
        {urgencyOf(priorityId) === 'express' && <UrgencyTag priorityId={priorityId} />}
      </span>
      {linesOf[kind].map((name) => {
        const Line = lines[name]
        return <Line key={name} text={text} place={place} />
      })}
      {onTick && (
        <input
          type="checkbox"
          className={styles.tick}
          aria-label={`${textId}`}
          checked={isTicked}
          disabled={isLocked}
          onChange={() => onTick()}
        />
      )}
    </div>
  )
}

interface TextCardProps {
  text: DigitalSignModel
  /** The part of a tab that shows it. */
  place: SignListSearch
  onOpen?(): void
  /** It stands open beside the list. */
  isChosen?: boolean
  isTicked?: boolean
  /** It can't be ticked now. */
  isLocked?: boolean
  /** With it the card has a check box. */
  onTick?(): void
}

interface LineProps {
  text: DigitalSignModel
  place: SignListSearch
}

const lines = { Written, Sent, People, Unit, State, Signer, Seal, Done, ToDo, Request, TimeLeft }

/** From the top down, below number and title. */
const linesOf: Readonly<Record<CardKind, readonly (keyof typeof lines)[]>> = {
  draft: ['Written', 'State'],
  written: ['Sent', 'People', 'State'],
  promulgation: ['Signer', 'State', 'Seal'],
  done: ['Unit', 'Done'],
  toDo: ['Sent', 'Unit', 'ToDo', 'Request', 'TimeLeft'],
}

function Written({ text }: LineProps) {
  return <p>{formatDateText('dd/MM/yyyy HH:mm', text.createDate)}</p>
}

function Sent({ text: { sendDate, state }, place }: LineProps) {
  const sent = sentSince(sendDate)
  const isAtRest = place.tabId === 0 && [2, 3, 4].includes(state)
  return sent && <p style={{ color: sent.isLate && !isAtRest ? colors.red : undefined }}>{sent.text}</p>
}

function People({ text: { pic, state } }: LineProps) {
  return (
    pic.length > 0 && (
      <p className={styles.people}>
        <Processors pic={pic} state={state} />
      </p>
    )
  )
}

function Unit({ text }: LineProps) {
  return <p>{text.officeSenderNameVof2}</p>
}

/** How far a text of one's own has got, or one that is promulgated. */
function State({ text: { signatureTypeName, state }, place: { tabId, states } }: LineProps) {
  const color = states.includes(92) ? undefined : textStatusColor(tabId, state)
  return (
    <p className={styles.state} style={{ color }}>
      {capitalized(signatureTypeName)}
    </p>
  )
}

function Signer({ text: { signFinalEmpName, signFinalEmpId, signFinalDate } }: LineProps) {
  const t = useTexts()
  return (
    <p className={styles.people}>
      {t('comrade')} <PeopleLink name={signFinalEmpName} people={{ type: 0, ids: [signFinalEmpId] }} />{' '}
      {t('is_signed')} {formatDateText('dd/MM/yyyy', signFinalDate)}
    </p>
  )
}

function Seal({ text: { sealRequired, sealStatus, sealStatusName } }: LineProps) {
  return (
    sealRequired === 1 && (
      <p className={styles.state} style={{ color: colors[sealStatus === 1 ? 'orange' : 'green'] }}>
        {sealStatusName}
      </p>
    )
  )
}

function Done({ text, place }: LineProps) {
  const day = formatDateText('dd/MM/yyyy', text.actionDate)
  return (
    <p className={styles.state}>
      {joined(text.signatureTypeName, day)}
      <ImportanceMark text={text} place={place} />
    </p>
  )
}

function ToDo({ text, place }: LineProps) {
  const isComing = place.states[0] === -99
  const type = isComing ? text.stateName : text.signatureTypeName
  return (
    <p className={styles.state} style={{ color: colors[colorOfType(place)] }}>
      {joined(type, formatListDate(text.receiveDate))}
      {!isComing && <ImportanceMark text={text} place={place} />}
    </p>
  )
}

function Request({ text: { statusRequestAdd, statusRequestAddName } }: LineProps) {
  return (
    statusRequestAddName?.trim() && (
      <p className={styles.state} style={{ color: colors[statusRequestAdd === 1 ? 'pink' : 'green'] }}>
        {statusRequestAddName}
      </p>
    )
  )
}

/** Assistants are told how long their leader's review may take. */
function TimeLeft({ text, place: { tabId, states } }: LineProps) {
  const t = useTexts()
  const isTold = tabId === 3 && states[0] === 10 && !isUserOutsideUnit8497(SessionStore.current.user)
  const time = isTold && timeLeft(text)
  return (
    time && (
      <p className={styles.time} style={{ color: colors[time.color] }}>
        {t(time.label)} {time.hours} giờ
      </p>
    )
  )
}

/** Set by an assistant for the leaders. */
function ImportanceMark({ text, place }: LineProps) {
  const t = useTexts()
  const isShown =
    place.tabId === 3 && text.importantMark === 1 && SessionStore.current.orgRoles.hasFlagAndList
  return isShown && <Star size={14} className={styles.star} role="img" aria-label={t('important')} />
}

const colors = {
  ink: 'var(--ink)',
  red: 'var(--error)',
  orange,
  green: 'var(--green-24)',
  pink: 'var(--pink-44)',
} as const

const joined = (...parts: readonly string[]) => parts.filter(Boolean).join(' - ')

const capitalized = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)
