import { formatDateText } from '../../models/dates'
import type { OpinionApproval } from '../../services/sign/DetailSignModel'
import type { DigitalSignInfoModel } from '../../services/sign/SignInfoModel'
import { ProcessingStepCard, type StepWords } from '../../shared/documents/ProcessingStepCard'
import { BadgedFileList } from '../../ui_kit/files/BadgedFileList'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { formatMinutesText } from './rules'
import type { SignDetailController } from './SignDetailController'
import styles from './TextStepCard.module.css'

/** A step of a text. With `isQuestion`, the card shows the question to a colleague whose opinion was asked for. */
export function TextStepCard({ text, step, isQuestion }: TextStepCardProps) {
  const t = useTexts()
  const { signatureType, assignerNameVof2, opinionName } = step
  const notes = [
    isQuestion && opinionName && `${t('ask_for_opinion_by')} ${opinionName}`,
    signatureType === 2 && assignerNameVof2 && `${t('flash_sign_by')} ${assignerNameVof2}`,
  ].filter(Boolean)
  return (
    <ProcessingStepCard
      step={step}
      said={isQuestion ? questionOf(step) : undefined}
      notes={notes.join('\n')}
      times={text.text.isBefore ? <StepTimes step={step} /> : undefined}
      onOpenFile={(file) => text.openFile(file, { isOfComment: true })}
      onViewFiles={() => showStepFiles(text, step)}
    />
  )
}

interface TextStepCardProps {
  text: SignDetailController
  step: DigitalSignInfoModel
  isQuestion?: boolean
}

function questionOf({ state, stateAction, assignerComment }: DigitalSignInfoModel): StepWords {
  const tone = ({ 70: 'waiting', 80: 'signed' } as const)[state]
  return { status: tone && { text: stateAction, tone }, comment: assignerComment ?? '' }
}

/**
 * Shows how long the step has taken, and whether it waits for papers. Only people whose own turn is still to come see
 * these times.
 */
function StepTimes({ step }: { step: DigitalSignInfoModel }) {
  const t = useTexts()
  const { remainingTime, actionDate, receiveDate, timeRequestAdd, timeRequestAdded } = step
  const isDone = actionDate.trim() !== ''
  const time = (date: string | null) => formatDateText('HH:mm - dd/MM/yyyy', date)
  return (
    <>
      {(isDone || receiveDate?.trim()) && (
        <p>
          {isDone ? `${t('handled_at')} ${time(actionDate)}` : `${t('received_at')} ${time(receiveDate)}`}
          {remainingTime !== null && (
            <>
              {` (${t(isDone ? 'time_handled' : 'waited_hanlde')}: `}
              <b>{formatMinutesText(remainingTime)}</b>)
            </>
          )}
        </p>
      )}
      {timeRequestAdd?.trim() && <p>{`${t('waiting_for_additional_records')}: ${time(timeRequestAdd)}`}</p>}
      {timeRequestAdded?.trim() && <p>{`${t('added_brief')}: ${time(timeRequestAdded)}`}</p>}
    </>
  )
}

const showStepFiles = (text: SignDetailController, { files }: DigitalSignInfoModel) =>
  navigation.show(() => (
    <SheetOrDialog title={`${translate('file_comment')} (${files.length})`} height="70%" tabletWidth="60%">
      <div className={styles.files}>
        <BadgedFileList files={files} onTap={(file) => text.openFile(file, { isOfComment: true })} />
      </div>
    </SheetOrDialog>
  ))

export function ConfirmationCard({ approval }: { approval: OpinionApproval }) {
  const { userApproval, positionApproval, result, comment, approvalDate } = approval
  return (
    <ProcessingStepCard
      step={{
        fullName: userApproval ?? '',
        positionName: positionApproval ?? '',
        avatar: '',
        actionDate: approvalDate ?? '',
        files: [],
        ...{ state: 4, signatureType: 0, textComment: '', hasCommentHidden: false },
      }}
      said={{ status: result ? { text: result, tone: 'signed' } : undefined, comment: comment || 'N/A' }}
      onOpenFile={() => {}}
    />
  )
}
