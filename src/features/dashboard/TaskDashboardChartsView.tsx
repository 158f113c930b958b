import { Search } from 'lucide-react'
import { useState } from 'react'
import type { MissionKind } from '../../services/missions/MissionSearch'
import { useHomeFigure } from '../../shared/home/homeFigures'
import { MissionTypeFilter } from '../../shared/missions/MissionTypeFilter'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { CardFrame } from '../../ui_kit/cards/CardFrame'
import { DayRangeFields } from '../../ui_kit/dates/DayRangeFields'
import { RadioOptionGroup } from '../../ui_kit/fields/RadioOptionGroup'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { missionDashboard } from './MissionDashboardController'
import { MissionProgress } from './MissionProgress'
import { MissionTiles } from './MissionTiles'
import styles from './TaskDashboardChartsView.module.css'

/** The most important figures about missions, for leaders and their assistants on tablets. */
export function TaskDashboardChartsView() {
  const t = useTexts()
  const [missions] = useState(missionDashboard)
  useHomeFigure(() => missions.searchRequested())
  const { assignKind, fromDate, toDate, counted } = useControllerState(missions)
  const { value: catalog } = useControllerState(missions.catalog)
  const { isTgd } = SessionStore.current

  return (
    <CardFrame>
      <div className={styles.row}>
        <h2>{t('missions_since')}</h2>
        <div className={styles.days}>
          <DayRangeFields
            days={{ fromDate, toDate }}
            daysApart={1}
            onChange={(day) => missions.daysChanged(day)}
          />
          <span className={styles.search}>
            <IconButton
              icon={Search}
              label={t('count_missions')}
              onClick={() => missions.searchRequested()}
            />
          </span>
        </div>
        <div className={styles.choices}>
          {catalog && (
            <>
              <span aria-hidden>{t('mission_types')}</span>
              <MissionTypeFilter
                allTypes={catalog.missionTypes}
                chosenTypes={counted.missionTypes}
                onChange={(types) => missions.missionTypesChanged(types)}
              />
            </>
          )}
          {!isTgd && (
            <div className={styles.kinds}>
              <RadioOptionGroup<MissionKind>
                label={t('mission_kind')}
                options={[
                  { value: 'deliver', label: t('missions_assigned') },
                  { value: 'perform', label: t('missions_performed') },
                ]}
                value={assignKind}
                onChange={(kind) => missions.missionScopeSelected(kind)}
              />
            </div>
          )}
        </div>
      </div>
      <div>
        <LoadedView loaded={missions.catalog}>
          {() => (
            <>
              <MissionTiles missions={missions} />
              <MissionProgress missions={missions} />
            </>
          )}
        </LoadedView>
      </div>
    </CardFrame>
  )
}
