import { Quote, UserRound } from 'lucide-react'
import type { ReactNode } from 'react'
import { formatDateText } from '../../models/dates'
import { formatSizeInMb } from '../../models/fileNames'
import { SessionStore } from '../../state/Session'
import { AttachmentLinkRow } from '../../ui_kit/files/AttachmentLinkRow'
import { ViewDetailButton } from '../../ui_kit/rows/ViewDetailButton'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { Portrait } from '../people/Portrait'
import styles from './ProcessingStepCard.module.css'
import { type Step, type StepFile, type StepStatus, stepComment, stepStatus } from './stepRules'

/** One person's step: what they were asked to do, its status, and their comment and files. */
export function ProcessingStepCard<File extends StepFile>({
  step,
  said,
  notes,
  times,
  onOpenFile,
  onViewFiles,
}: ProcessingStepCardProps<File>) {
  const t = useTexts()
  const { status, comment } = said ?? ownWords(step, t)
  const files = onViewFiles && step.files.length > 2 ? step.files.slice(0, 2) : step.files
  const rows = files.map((file, index) => (
    <AttachmentLinkRow
      // biome-ignore lint/suspicious/noArrayIndexKey: several may have the same name, and none ever moves
      key={index}
      name={file.name}
      detail={file.fileSize > 0 ? formatSizeInMb(file.fileSize) : undefined}
      onTap={() => onOpenFile(file)}
    />
  ))
  return (
    <article className={styles.card}>
      {status && (
        <p className={styles.status} data-tone={status.tone}>
          {status.text}
        </p>
      )}
      {comment && (
        <blockquote className={styles.comment}>
          {comment} <Quote size={14} aria-hidden />
        </blockquote>
      )}
      {notes && <div className={styles.notes}>{notes}</div>}
      <div className={styles.person}>
        <Portrait picture={step.avatar} size={36}>
          <span className={styles.nobody}>
            <UserRound size={20} aria-hidden />
          </span>
        </Portrait>
        <p className={styles.name}>
          <span>{step.fullName}</span>
          <small>{step.positionName}</small>
        </p>
        {!times && (
          <p className={styles.time}>
            <span>{formatDateText('HH:mm', step.actionDate)}</span>
            <span>{formatDateText('dd/MM/yyyy', step.actionDate)}</span>
          </p>
        )}
      </div>
      {times && <div className={styles.times}>{times}</div>}
      {files === step.files ? (
        rows
      ) : (
        <ViewDetailButton label="view_more_file" onView={() => onViewFiles?.()}>
          {rows}
        </ViewDetailButton>
      )}
    </article>
  )
}

interface ProcessingStepCardProps<File extends StepFile> {
  step: Step<File>
  /** Replaces the status and the comment of the step. */
  said?: StepWords
  /** Names other people who have a part in the step. */
  notes?: ReactNode
  /** Replaces the time at which the step was completed. */
  times?: ReactNode
  onOpenFile(file: File): void
  /** Opens all files. If there are more than two, the card shows only the first two. */
  onViewFiles?(): void
}

export interface StepWords {
  readonly status?: { readonly text: string; readonly tone: StepStatus['tone'] }
  readonly comment: string
}

function ownWords(step: Step, t: ReturnType<typeof useTexts>): StepWords {
  const status = stepStatus(step, SessionStore.current.isVtManager)
  const comment = stepComment(step, t)
  return {
    status: status && { text: t(status.label), tone: status.tone },
    comment: comment === 'N/A' ? '' : comment,
  }
}
