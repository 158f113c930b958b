import { formatDate } from '../../../models/dates'
import { CopyButton } from '../../../ui_kit/buttons/CopyButton'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { type Fact, FactList } from '../../../ui_kit/rows/FactList'
import { StatusChip } from '../../../ui_kit/rows/StatusChip'
import { DetailSummary } from '../../../ui_kit/sections/DetailSummary'
import { ExpandableText } from '../../../ui_kit/sections/ExpandableText'
import { SheetOrDialog } from '../../../ui_kit/sheets/SheetOrDialog'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { isMissionOverdue, missionStatusColor, missionStatusText, overdueColor, overdueText } from '../status'
import type { MissionFacts } from './MissionDetailController'
import { MissionPerson, nameOf, Performers } from './MissionPeople'
import styles from './MissionSummary.module.css'
import { describeReportSchedule, progressSummaryText } from './words'

/** The main facts of a mission, and a button that shows all of them. */
export const MissionSummary = (shown: ShownMission) => (
  <DetailSummary onViewAll={() => showAllFacts(shown)}>
    <Heading {...shown} />
    <FactList facts={useFacts(shown).filter(({ isMain }) => isMain)} />
  </DetailSummary>
)

const showAllFacts = (shown: ShownMission) =>
  navigation.show(() => (
    <SheetOrDialog title={translate('info_detail')} tabletWidth="70%">
      <AllFacts {...shown} />
    </SheetOrDialog>
  ))

const AllFacts = (shown: ShownMission) => (
  <div className={styles.all}>
    {useLayout() === 'tablet' && <Heading {...shown} />}
    <FactList facts={useFacts(shown)} />
  </div>
)

interface ShownMission {
  readonly id: number
  readonly facts: MissionFacts
}

/** The id of the mission, on tablets with its name. On phones the name has a row of its own below. */
function Heading({ id, facts: { mission, statuses } }: ShownMission) {
  const isOverdue = isMissionOverdue(mission)
  return (
    <div className={styles.heading} data-overdue={isOverdue || undefined}>
      <h2>
        <span>{id}</span>
        {useLayout() === 'tablet' && ` - ${mission.missionName ?? 'N/A'}`}
      </h2>
      {isOverdue && <StatusChip text={overdueText(statuses, mission)} color={overdueColor} isFramed />}
    </div>
  )
}

/** All facts about a mission, in order. The summary only shows those that are `isMain`. */
function useFacts({ id, facts: { mission, statuses } }: ShownMission): readonly MissionFact[] {
  const t = useTexts()
  const about = nameOf(mission)
  const days = [mission.createdDate, mission.dateComplete].map((day) =>
    day ? formatDate('dd/MM/yyyy', day) : 'N/A',
  )
  return [
    {
      label: 'id_task',
      value: (
        <span className={styles.id}>
          {id}
          <CopyButton label={t('copy_mission_id')} text={`${id}`} />
        </span>
      ),
      isMain: true,
    },
    { label: 'abstract', value: mission.missionName ?? 'N/A', isMain: true },
    {
      label: 'progress_explain',
      value: progressSummaryText(mission.action, mission.actionProcessing),
      isMain: true,
    },
    {
      label: 'status',
      value: <StatusChip text={missionStatusText(statuses, mission)} color={missionStatusColor(mission)} />,
      isMain: true,
    },
    { label: 'org_perform', value: mission.orgPerform?.pathName || 'N/A', isMain: true },
    { label: 'user_perform', value: <Performers mission={mission} />, isMain: true },
    { label: 'time', value: days.join(' - '), isMain: true },
    { label: 'person_create', value: <MissionPerson person={mission.creator} about={about} />, isMain: true },
    { label: 'assignee', value: <MissionPerson person={mission.assign} about={about} />, isMain: true },
    { label: 'officer_assign', value: <MissionPerson person={mission.assistant} about={about} /> },
    { label: 'unit_delivery', value: mission.orgAssign?.pathName || 'N/A' },
    { label: 'report_frequency', value: describeReportSchedule(mission) },
    { label: 'level_lead', value: mission.steeringLevelName ?? 'N/A' },
    { label: 'important_level', value: mission.levelImportanceName ?? 'N/A' },
    { label: 'request_attach_report', value: t(mission.isDocReport === 1 ? 'yes' : 'no') },
    { label: 'style_task', value: mission.missionTypeName ?? 'N/A' },
    { label: 'record_delivery', value: longText(mission.recordDeliveries) },
    { label: 'result_be_achieved', value: longText(mission.resultFinal) },
    { label: 'goal', value: longText(mission.strTarget) },
  ]
}

export const longText = (text: string | null) => <ExpandableText text={text || 'N/A'} />

interface MissionFact extends Fact {
  readonly isMain?: boolean
}
