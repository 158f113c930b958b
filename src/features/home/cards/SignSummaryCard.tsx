import {
  CircleCheck,
  CircleX,
  FileClock,
  FilePenLine,
  type LucideIcon,
  Megaphone,
  SpellCheck,
} from 'lucide-react'
import { useState } from 'react'
import { UserRoles } from '../../../models/enumerations'
import { DashboardRepository } from '../../../services/dashboard/DashboardRepository'
import { figureOf } from '../../../shared/home/figureOf'
import { useHomeFigure } from '../../../shared/home/homeFigures'
import { useController, useControllerState } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { CardFrame } from '../../../ui_kit/cards/CardFrame'
import { CountTile } from '../../../ui_kit/cards/CountTile'
import { SegmentSwitch } from '../../../ui_kit/cards/SegmentSwitch'
import { useLayout } from '../../../ui_kit/look/useLayout'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './SignSummaryCard.module.css'
import { isCumulative, type SigningView, signingFigures, signingViews, speaksOfFiles } from './signingFigures'
import { signListOpener } from './signListOpener'

/** How many documents wait for the person's signature, approval or check, and how many are done. */
export function SignSummaryCard() {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const session = SessionStore.current
  const isLeader = session.roleLevel === UserRoles.lddv
  const [view, setView] = useState<SigningView>(isLeader ? 2 : 1)
  const views = signingViews(session)
  const own = useController(() => new Loaded((signal) => new DashboardRepository().countTexts(signal)))
  const others = useController(
    () => new Loaded((signal) => new DashboardRepository().countTextsSupport(isLeader ? 2 : 1, signal)),
  )
  useHomeFigure(() => own.load())
  useHomeFigure(async () => !views || others.load())
  const counts = { own: useControllerState(own), others: useControllerState(others) }
  const title = t(speaksOfFiles(session) ? 'profile_lable' : 'sign_electric')

  const tiles = signingFigures(session, view).map(({ label, from, counter, listKind, status }) => ({
    label: t(label),
    icon: icons[label],
    count: figureOf(counts[from], (value) => value[counter]),
    onOpen: signListOpener(listKind, status),
  }))
  const [main, ...further] = tiles

  return (
    <CardFrame
      title={(isTablet || views) && title}
      aside={
        views && (
          <SegmentSwitch
            label={title}
            options={views.map(({ value, label }) => ({ value, label: t(label) }))}
            value={view}
            onChange={(chosen) => setView(chosen)}
          />
        )
      }
    >
      {main && (
        <CountTile {...main} look="brand" note={isCumulative(session, view) ? t('cummulative') : undefined} />
      )}
      <div className={styles.others}>
        {further.map((tile) => (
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
