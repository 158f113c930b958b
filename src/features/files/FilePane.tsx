import { ArrowLeft, BookOpen, Download, MessageSquareText, RotateCcwSquare, RotateCw, X } from 'lucide-react'
import { useEffect } from 'react'
import { fileExtensionOf, isPdfFile, shownFileName } from '../../models/fileNames'
import { useControllerState } from '../../state/hooks'
import type { Action } from '../../ui_kit/actions/Action'
import { ActionMenu } from '../../ui_kit/actions/ActionMenu'
import { LogoLoadingIndicator } from '../../ui_kit/busy/LogoLoadingIndicator'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { FailedPart } from '../../ui_kit/lists/FailedPart'
import { useLayout } from '../../ui_kit/look/useLayout'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './FilePane.module.css'
import { PagesView } from './PagesView'
import type { PaneController } from './PaneController'

export function FilePane({ pane, isSplit, onBack, onClose, onReadingMode, onOpinions }: FilePaneProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { file, pages, openings, fault, quarterTurns, page } = useControllerState(pane)
  useEffect(() => void pane.shown(), [pane])

  const turn = () => pane.turned()
  const save = () => pane.saveRequested()
  const actions: readonly Action<PaneController>[] = [
    { key: 'turn', label: 'rotate_doc', icon: RotateCcwSquare, when: () => !isTablet, run: turn },
    {
      key: 'mode',
      label: isSplit ? 'mode_read_one_file' : 'mode_read_two_file',
      icon: BookOpen,
      when: () => isTablet,
      run: onReadingMode,
    },
    {
      key: 'opinions',
      label: 'list_opinion',
      icon: MessageSquareText,
      when: () => onOpinions !== undefined,
      run: () => onOpinions?.(),
    },
  ]
  return (
    <div className={styles.pane}>
      <header className={styles.bar}>
        {onBack && <IconButton icon={ArrowLeft} label={t('back')} onClick={onBack} />}
        <FileTitle name={shownFileName(file.name)} />
        {isTablet && <IconButton icon={RotateCcwSquare} label={t('rotate_doc')} onClick={turn} />}
        <ActionMenu actions={actions} subject={pane} isCompact />
        {onClose && <IconButton icon={X} label={t('close')} onClick={onClose} />}
      </header>
      {pages ? (
        <PagesView
          key={openings}
          pages={pages}
          quarterTurns={quarterTurns}
          page={page}
          onPage={(page) => pane.pageReached(page)}
          drawFailed={(error) => (
            <FailedPart message={t('page_failed')} onRetry={() => pane.pageRetried(error)}>
              <button type="button" onClick={save}>
                <Download size={16} aria-hidden />
                {t('save_file')}
              </button>
            </FailedPart>
          )}
          label={file.name}
        />
      ) : (
        <div className={styles.waiting}>
          {fault === null && <LogoLoadingIndicator />}
          {(fault === 'file_locked' || fault === 'file_not_shown') && (
            <EmptyDataView message={t(fault)} action={{ label: t('save_file'), icon: Download, run: save }} />
          )}
          {fault === 'new_version' && (
            <EmptyDataView
              message={t(fault)}
              action={{ label: t('reload_page'), icon: RotateCw, run: () => location.reload() }}
            />
          )}
          {(fault === 'load_failed' || fault === 'error_download_file') && (
            <FailedPart message={t(fault)} onRetry={() => pane.shown()} />
          )}
        </div>
      )}
      {pages && isPdfFile(file.name) && (
        <output className={styles.badge}>
          {t('page')} {page + 1}/{pages.count}
        </output>
      )}
    </div>
  )
}

interface FilePaneProps {
  pane: PaneController
  /** Whether another pane is beside this one. */
  isSplit: boolean
  /** Leaves the viewer. */
  onBack?(): void
  /** Closes the file. */
  onClose?(): void
  onReadingMode(): void
  onOpinions?(): void
}

/** Shortens a long name before its extension, which always stays visible. */
function FileTitle({ name }: { name: string }) {
  const extension = fileExtensionOf(name)
  return (
    <h1 className={styles.title} aria-label={name}>
      <span>{name.slice(0, name.length - extension.length)}</span>
      {extension}
    </h1>
  )
}
