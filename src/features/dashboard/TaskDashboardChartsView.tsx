import { addDays, subDays } from 'date-fns'
import { Search } from 'lucide-react'
import { useEffect, useState } from 'react'
import { formatDate } from '../../models/dates'
import type { MissionsToOpen } from '../../services/missions/MissionsToOpen'
import { MissionTypeFilter } from '../../shared/missions/MissionTypeFilter'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { CardFrame } from '../../ui_kit/cards/CardFrame'
import { CalendarDateField } from '../../ui_kit/dates/CalendarDateField'
import { pickDate } from '../../ui_kit/dates/pickDate'
import { RadioOptionGroup } from '../../ui_kit/fields/RadioOptionGroup'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { MissionDashboardController } from './MissionDashboardController'
import { MissionProgress } from './MissionProgress'
import { MissionTiles } from './MissionTiles'
import styles from './TaskDashboardChartsView.module.css'

/** The missions at a glance, for leaders and their assistants on the tablet. */
export function TaskDashboardChartsView() {
  const t = useTexts()
  const [missions] = useState(() => MissionDashboardController.ofSession())
  useEffect(() => missions.missionDashboardStarted(), [missions])
  const { allTypes, assignKind, fromDate, toDate, counted } = useControllerState(missions)
  const { isTgd } = SessionStore.current

  const changeFromDate = async () => {
    const day = await pickDate({ startDate: fromDate, latestDate: subDays(toDate, 1) })
    if (day) missions.daysChanged({ fromDate: day })
  }
  const changeToDate = async () => {
    const day = await pickDate({ startDate: toDate, earliestDate: addDays(fromDate, 1) })
    if (day) missions.daysChanged({ toDate: day })
  }

  return (
    <CardFrame>
      <div className={styles.row}>
        <h2>{t('missions_since')}</h2>
        <div className={styles.days}>
          <CalendarDateField
            label={t('from_date')}
            value={formatDate('dd/MM/yyyy', fromDate)}
            onTap={changeFromDate}
          />
          -
          <CalendarDateField
            label={t('to_date')}
            value={formatDate('dd/MM/yyyy', toDate)}
            onTap={changeToDate}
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
          {allTypes.length > 0 && (
            <>
              <span aria-hidden>{t('mission_types')}</span>
              <MissionTypeFilter
                allTypes={allTypes}
                chosenTypes={counted.missionTypes}
                onChange={(types) => missions.missionTypesChanged(types)}
              />
            </>
          )}
          {!isTgd && (
            <div className={styles.kinds}>
              <RadioOptionGroup<MissionsToOpen['kind']>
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
      <MissionTiles missions={missions} />
      <MissionProgress missions={missions} />
    </CardFrame>
  )
}
