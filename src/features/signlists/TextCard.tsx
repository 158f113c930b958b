import { Star } from 'lucide-react'
import { Fragment, type ReactNode } from 'react'
import { formatDateText, formatListDate } from '../../models/dates'
import { isUserOutsideUnit8497 } from '../../models/roles'
import { urgencyOf } from '../../services/documents/urgency'
import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import { SignList, SignPart } from '../../services/sign/SignList'
import type { SignListPart } from '../../services/sign/signListRequest'
import { PeopleLink } from '../../shared/contact/PeopleLink'
import { UrgencyTag } from '../../shared/documents/UrgencyTag'
import { Processors } from '../../shared/signtext/Processors'
import { textStatusColor } from '../../shared/signtext/textStatusColor'
import { SessionStore } from '../../state/Session'
import type { TextKey } from '../../ui_kit/texts/keys'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { type CardKind, cardKind, colorOfType, sentSince, timeLeft } from './cardRules'
import styles from './TextCard.module.css'

/**
 * A text in a list. A tap on the card opens the text, a tap on a name shows who that is.
 *
 *   <TextCard text={text} place={part} onOpen={open} isTicked={ids.has(text.textId)} onTick={tick} />
 */
export function TextCard({ text, place, isChosen, isTicked, isLocked, onTick, onOpen }: TextCardProps) {
  const t = useTexts()
  const { textId, title, priorityId, state, receiveDate } = text
  const kind = cardKind(place.tabId, state)
  const isExpress = urgencyOf(priorityId) === 'express'
  const isDated =
    kind === 'written' &&
    place.states.some((each) => each === SignPart.papersMissing || each === SignPart.papersAdded)
  const heading = (
    <span className={styles.title}>
      <span className={styles.number}>{textId} - </span>
      {title}
    </span>
  )
  return (
    <div
      className={styles.card}
      data-kind={kind}
      data-marked={isExpress || isDated || undefined}
      data-tickable={onTick && true}
    >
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
      {(isExpress || isDated) && (
        <span className={styles.marks}>
          {isDated && <strong>{formatListDate(receiveDate)}</strong>}
          {isExpress && <UrgencyTag priorityId={priorityId} />}
        </span>
      )}
      {linesOf[kind].map((name) => (
        <Fragment key={name}>{lines[name](text, place, t)}</Fragment>
      ))}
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
  /** The part of a tab that shows the text. */
  place: SignListPart
  onOpen?(): void
  /** Whether the text is open beside the list. */
  isChosen?: boolean
  isTicked?: boolean
  /** Whether the text can't be ticked now. */
  isLocked?: boolean
  /** If given, the card has a check box. */
  onTick?(): void
}

/** The lines of each kind of card, below number and title. */
const linesOf: Readonly<Record<CardKind, readonly (keyof typeof lines)[]>> = {
  draft: ['written', 'state'],
  written: ['sent', 'people', 'state'],
  promulgation: ['signer', 'state', 'seal'],
  done: ['unit', 'done'],
  toDo: ['sent', 'unit', 'toDo', 'request', 'timeLeft'],
}

/** These are plain functions instead of components, because a list scrolls through thousands of lines. */
const lines = {
  written: ({ createDate }) => <p>{formatDateText('dd/MM/yyyy HH:mm', createDate)}</p>,

  sent({ sendDate, state }, { tabId }) {
    const sent = sentSince(sendDate)
    const isAtRest = tabId === SignList.submitted && [2, 3, 4].includes(state)
    return sent && <p data-color={sent.isLate && !isAtRest ? 'red' : undefined}>{sent.text}</p>
  },

  people: ({ pic, state }) =>
    pic.length > 0 && (
      <p className={styles.people}>
        <Processors pic={pic} state={state} />
      </p>
    ),

  unit: ({ officeSenderNameVof2 }) => <p>{officeSenderNameVof2}</p>,

  /** The state of a text that the person has written, or that is being promulgated. */
  state: ({ signatureTypeName, state }, { tabId, states }) => (
    <p
      className={styles.state}
      style={{ color: states.includes(SignPart.papersAdded) ? undefined : textStatusColor(tabId, state) }}
    >
      {capitalized(signatureTypeName)}
    </p>
  ),

  signer: ({ signFinalEmpName, signFinalEmpId, signFinalDate }, _, t) => (
    <p className={styles.people}>
      {t('comrade')} <PeopleLink name={signFinalEmpName} people={{ type: 0, ids: [signFinalEmpId] }} />{' '}
      {t('is_signed')} {formatDateText('dd/MM/yyyy', signFinalDate)}
    </p>
  ),

  seal: ({ sealRequired, sealStatus, sealStatusName }) =>
    sealRequired === 1 && (
      <p className={styles.state} data-color={sealStatus === 1 ? 'orange' : 'green'}>
        {sealStatusName}
      </p>
    ),

  done: (text, place, t) => (
    <p className={styles.state}>
      {joined(text.signatureTypeName, formatDateText('dd/MM/yyyy', text.actionDate))}
      {isMarked(text, place) && <ImportanceMark label={t('important')} />}
    </p>
  ),

  toDo(text, place, t) {
    const isComing = place.states[0] === SignPart.comingSoon
    const type = isComing ? text.stateName : text.signatureTypeName
    return (
      <p className={styles.state} data-color={colorOfType(place)}>
        {joined(type, formatListDate(text.receiveDate))}
        {!isComing && isMarked(text, place) && <ImportanceMark label={t('important')} />}
      </p>
    )
  },

  request: ({ statusRequestAdd, statusRequestAddName }) =>
    statusRequestAddName?.trim() && (
      <p className={styles.state} data-color={statusRequestAdd === 1 ? 'pink' : 'green'}>
        {statusRequestAddName}
      </p>
    ),

  /** Tells assistants how much time they have left for their review. */
  timeLeft(text, { tabId, states }, t) {
    const isTold =
      tabId === SignList.review &&
      states[0] === SignPart.toReview &&
      !isUserOutsideUnit8497(SessionStore.current.user)
    const time = isTold && timeLeft(text)
    return (
      time && (
        <p className={styles.time} data-color={time.color}>
          {t(time.label)} {time.hours} giờ
        </p>
      )
    )
  },
} satisfies Record<string, Line>

type Line = (text: DigitalSignModel, place: SignListPart, t: (key: TextKey) => string) => ReactNode

/** Whether an assistant has marked the text for the leaders. */
const isMarked = ({ importantMark }: DigitalSignModel, { tabId }: SignListPart) =>
  tabId === SignList.review && importantMark === 1 && SessionStore.current.orgRoles.hasFlagAndList

const ImportanceMark = ({ label }: { label: string }) => (
  <Star size={14} className={styles.star} role="img" aria-label={label} />
)

const joined = (...parts: readonly string[]) => parts.filter(Boolean).join(' - ')

const capitalized = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)
