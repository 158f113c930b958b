import { CircleAlert } from 'lucide-react'
import { formatDate } from '../../../models/dates'
import type { VacationWorkComment } from '../../../services/schedules/VacationWork'
import { DialogTitleBar } from '../../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../../ui_kit/dialogs/PopupDialog'
import { isTabletLayout } from '../../../ui_kit/look/layout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './DirectionSummary.module.css'

/** Quotes the newest direction for the week. A tap shows all of them. */
export function DirectionSummary({ comments }: { comments: readonly VacationWorkComment[] }) {
  const t = useTexts()
  const { commentContent, createDate, userDTO: author } = comments[0] ?? {}
  return (
    <div className={styles.summary}>
      <CircleAlert size={20} className={styles.sign} aria-hidden />
      <button type="button" onClick={() => showDirections(comments)}>
        <span className={styles.quote}>
          {t('approved_directed_by')} {author?.positionName} {author?.fullName} {t('at')}{' '}
          <b>{formatDate('HH:mm dd/MM/yyyy', createDate ?? new Date())}</b> {commentContent}
        </span>
        <span className={styles.link}>{t('view_detail')}</span>
      </button>
    </div>
  )
}

const showDirections = (comments: readonly VacationWorkComment[]) =>
  navigation.show(() => (
    <PopupDialog width={isTabletLayout() ? '70%' : undefined}>
      <DialogTitleBar title={translate('approval_and_leading_content_title')} />
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls by keyboard too */}
      <ol className={styles.directions} tabIndex={0}>
        {comments.map(({ commentContent, createDate, userDTO: author }, index) => {
          const number = comments.length - index
          return (
            <li key={number}>
              <b>{number}</b>
              <div>
                <p className={styles.content}>{commentContent}</p>
                <p>
                  ∙ {translate('direction_maker')}: {author?.fullName} ({author?.username})
                </p>
                <p>
                  ∙ {translate('time_stamp')}: {formatDate('HH:mm - dd/MM/yyyy', createDate ?? new Date())}
                </p>
              </div>
            </li>
          )
        })}
      </ol>
    </PopupDialog>
  ))
