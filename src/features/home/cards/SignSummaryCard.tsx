import {
  CircleCheck,
  CircleX,
  FileClock,
  FilePenLine,
  type LucideIcon,
  Megaphone,
  SpellCheck,
} from 'lucide-react'
import { figureOf } from '../../../shared/home/figureOf'
import { useControllerState } from '../../../state/hooks'
import { SessionStore } from '../../../state/Session'
import { CardFrame } from '../../../ui_kit/cards/CardFrame'
import { CountTile } from '../../../ui_kit/cards/CountTile'
import { SegmentSwitch } from '../../../ui_kit/cards/SegmentSwitch'
import { useLayout } from '../../../ui_kit/look/useLayout'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { HomeCardProps } from './homeCards'
import styles from './SignSummaryCard.module.css'
import { isCumulative, signingFigures, signingViews, speaksOfFiles } from './signingFigures'
import { signListOpener } from './signListOpener'

/** What waits for the person's signature, approval or check. */
export function SignSummaryCard({ dashboard }: HomeCardProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { homeView } = useControllerState(dashboard)
  const counts = {
    textCounts: useControllerState(dashboard.textCounts),
    supportTextCounts: useControllerState(dashboard.supportTextCounts),
  }
  const session = SessionStore.current
  const views = signingViews(session)
  const title = t(speaksOfFiles(session) ? 'profile_lable' : 'sign_electric')

  const tiles = signingFigures(session, homeView).map(({ label, from, counter, listKind, status }) => ({
    label: t(label),
    icon: icons[label],
    count: figureOf(counts[from], (value) => value[counter]),
    onOpen: signListOpener(listKind, status),
  }))
  const [main, ...others] = tiles

  return (
    <CardFrame
      title={(isTablet || views) && title}
      aside={
        views && (
          <SegmentSwitch
            label={title}
            options={views.map(({ value, label }) => ({ value, label: t(label) }))}
            value={homeView}
            onChange={(view) => dashboard.homeViewChanged(view)}
          />
        )
      }
    >
      {main && (
        <CountTile
          {...main}
          look="brand"
          note={isCumulative(session, homeView) ? t('cummulative') : undefined}
        />
      )}
      <div className={styles.others}>
        {others.map((tile) => (
          <CountTile key={tile.label} {...tile} />
        ))}
      </div>
    </CardFrame>
  )
}

const icons: Partial<Record<TextKey, LucideIcon>> = {
  signed: FilePenLine,
  rejected: CircleX,
  wait_records: FileClock,
  wait_records_cummulative: FileClock,
  reviewed_modality: SpellCheck,
  sign_wait_promulgate: Megaphone,
  sign_promulgated: CircleCheck,
}
