import { CircleCheck, CircleX } from 'lucide-react'
import { formatDateText } from '../../models/dates'
import { formatSizeInMb } from '../../models/fileNames'
import type { FileModel } from '../../services/files/FileModel'
import type { DigitalSignInfoModel } from '../../services/sign/SignInfoModel'
import { useControllerState } from '../../state/hooks'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { AttachmentLinkRow } from '../../ui_kit/files/AttachmentLinkRow'
import { useLayout } from '../../ui_kit/look/useLayout'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './OpinionList.module.css'
import type { PaneController } from './PaneController'
import { commentText } from './viewerContent'

/** The comments of the signers, with their files. */
export function OpinionList({ steps, pane, onShown }: OpinionListProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { file: open } = useControllerState(pane)
  const choose = async (chosen: FileModel) => {
    if (await pane.fileChosen(chosen)) onShown()
  }
  const filesOf = ({ files }: DigitalSignInfoModel) =>
    files.map((file, index) => (
      <AttachmentLinkRow
        // biome-ignore lint/suspicious/noArrayIndexKey: several may have the same name, and none ever moves
        key={index}
        name={file.name}
        detail={isTablet && file.fileSize > 0 ? formatSizeInMb(file.fileSize) : undefined}
        isOpen={file.equals(open)}
        onTap={() => choose(file)}
      />
    ))

  if (steps.length === 0) {
    return <EmptyDataView message={t(isTablet ? 'no_data_list_sign_comment' : 'no_comment')} />
  }
  return isTablet ? (
    <OpinionTable steps={steps} filesOf={filesOf} />
  ) : (
    <ul className={styles.rows}>
      {steps.map((step, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
        <li key={index}>
          {step.state === 4 ? (
            <CircleCheck size={20} className={styles.signed} aria-hidden />
          ) : (
            <CircleX size={20} className={styles.rejected} aria-hidden />
          )}
          <div>
            <p>
              <strong>{step.fullName}</strong> - {step.orgVhrName} {step.stateAction}{' '}
              {formatDateText('HH:mm dd/MM/yyyy', step.actionDate)} {t('with_comment')}
            </p>
            <p className={styles.comment}>{commentText(step, t)}</p>
            {filesOf(step)}
          </div>
        </li>
      ))}
    </ul>
  )
}

interface OpinionListProps {
  steps: readonly DigitalSignInfoModel[]
  /** The pane in which the files open. */
  pane: PaneController
  /** Called when the chosen file has been opened. */
  onShown(): void
}

function OpinionTable({ steps, filesOf }: OpinionTableProps) {
  const t = useTexts()
  const columns = ['stt_column', 'user_sign', 'unit', 'time_sign', 'idea', 'file_comment'] as const
  return (
    <table className={styles.table}>
      <thead>
        <tr>
          {columns.map((column) => (
            <th key={column} scope="col">
              {t(column)}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {steps.map((step, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
          <tr key={index}>
            <td>{index + 1}</td>
            <td>{step.fullName}</td>
            <td>{step.orgVhrName}</td>
            <td>{formatDateText('dd/MM/yyyy HH:mm:ss', step.actionDate)}</td>
            <td className={styles.comment}>{commentText(step, t)}</td>
            <td>{filesOf(step)}</td>
          </tr>
        ))}
      </tbody>
    </table>
  )
}

interface OpinionTableProps {
  steps: readonly DigitalSignInfoModel[]
  filesOf(step: DigitalSignInfoModel): React.ReactNode
}
