import { CalendarCheck, CalendarClock, ClipboardCheck, ClipboardList, type LucideIcon } from 'lucide-react'
import type { MissionStatistics } from '../../services/missions/MissionStatistics'
import { useControllerState } from '../../state/hooks'
import { DotsLoadingIndicator } from '../../ui_kit/busy/DotsLoadingIndicator'
import { useFailedLoad } from '../../ui_kit/lists/useFailedLoad'
import type { TextKey } from '../../ui_kit/texts/keys'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { MissionDashboardController } from './MissionDashboardController'
import styles from './MissionTiles.module.css'
import { missionsInTotal, missionsOpener } from './missionsBehind'
import { rateText } from './rules'

export function MissionTiles({ missions }: { missions: MissionDashboardController }) {
  const t = useTexts()
  const shown = useControllerState(missions)
  const { status, value } = useControllerState(missions.counts)
  useFailedLoad(missions.counts, status === 'failed' && value !== null)
  return (
    <ul className={styles.tiles}>
      {tiles.map(({ label, icon: Icon, figure, opens }) => {
        const open = opens && missionsOpener(missionsInTotal(opens, shown))
        const Tile = open ? 'button' : 'div'
        return (
          <li key={label}>
            <Tile
              type={open && 'button'}
              className={styles.tile}
              data-main={!Icon || undefined}
              onClick={open}
            >
              {Icon && <Icon size={28} aria-hidden />}
              <span>
                {t(label)}
                {value && <strong>{figure(value)}</strong>}
                {!value && (status === 'failed' ? <em>{t('error_figures')}</em> : <DotsLoadingIndicator />)}
              </span>
            </Tile>
          </li>
        )
      })}
    </ul>
  )
}

/** A tile without an icon is a large one. The next two tiles are beside it. */
const tiles: readonly MissionTile[] = [
  { label: 'missions_due', figure: ({ total }) => total ?? 0 },
  {
    label: 'missions_completed',
    icon: ClipboardCheck,
    figure: ({ completed }) => completed ?? 0,
    opens: 'end',
  },
  {
    label: 'missions_not_completed',
    icon: ClipboardList,
    figure: ({ notCompleted }) => notCompleted ?? 0,
    opens: 'unClosed',
  },
  { label: 'mission_completion_rate', figure: ({ completed, total }) => rateText(completed, total) },
  {
    label: 'missions_on_time_rate',
    icon: CalendarCheck,
    figure: ({ completedOnTime, total }) => rateText(completedOnTime, total),
  },
  {
    label: 'missions_upcoming',
    icon: CalendarClock,
    figure: ({ upcoming }) => (upcoming ?? 0).toFixed(1),
  },
]

interface MissionTile {
  readonly label: TextKey
  readonly icon?: LucideIcon
  figure(counts: MissionStatistics): number | string
  /** A tap on the tile opens the list of missions with this tab. If this is missing, the tile can't be tapped. */
  readonly opens?: 'end' | 'unClosed'
}
