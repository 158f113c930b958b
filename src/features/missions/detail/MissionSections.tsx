import { formatDate, formatDateText } from '../../../models/dates'
import type { DirectAssignment } from '../../../services/missions/MissionEntries'
import type { MissionFilesAndReferences } from '../../../services/missions/MissionFile'
import { SessionStore } from '../../../state/Session'
import { StatusChip } from '../../../ui_kit/rows/StatusChip'
import { DetailSections, listSection, section } from '../../../ui_kit/sections/DetailSections'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { missionStatusColor, missionStatusText, reportStatusColor } from '../status'
import { EntryCard } from './EntryCard'
import type { MissionDetailController, MissionFacts } from './MissionDetailController'
import { FilesAndReferences, OriginGroup } from './MissionFiles'
import { PersonName } from './MissionPeople'
import { showProgressDetail } from './ProgressDetail'
import { progressSummaryText } from './words'

export function MissionSections({
  controller,
  facts,
  onEditReport,
  onEditInstruction,
}: MissionSectionsProps) {
  const { counts, actions, mission, statuses } = facts
  const ownId = SessionStore.current.user.employeeId
  const { ending } = controller
  return (
    <DetailSections
      sections={[
        listSection({
          title: 'progress_task',
          list: controller.reports,
          count: counts.missionProgress ?? undefined,
          isShort: true,
          draw: (report, index, closeAll) => (
            <EntryCard
              index={index}
              heading={<PersonName person={report.creator} />}
              label="progress_explain"
              text={progressSummaryText(report.action, report.actionProcessing)}
              foot={
                <>
                  <StatusChip text={report.statusName ?? 'N/A'} color={reportStatusColor(report.status)} />
                  {report.createdDate && formatDate('HH:mm dd/MM/yyyy', report.createdDate)}
                </>
              }
              edit={
                index === 0 && actions.editMissionProcess
                  ? {
                      label: 'edit_report',
                      run() {
                        closeAll?.()
                        onEditReport(report.missionProcessId ?? 0)
                      },
                    }
                  : undefined
              }
              onOpen={() => showProgressDetail(report.missionProcessId ?? 0, controller)}
            />
          ),
        }),
        listSection({
          title: 'progress_subtask',
          list: controller.parts,
          count: counts.missionChild ?? undefined,
          isShort: true,
          draw(part, index) {
            // A sub-mission without its own status has the status of the mission.
            const standing = { ...mission, status: part.status ?? mission.status }
            return (
              <EntryCard
                index={index}
                heading={part.missionName ?? 'N/A'}
                label="progress_explain"
                text={progressSummaryText(part.action, part.actionProcessing)}
                foot={
                  <>
                    <StatusChip
                      text={missionStatusText(statuses, standing)}
                      color={missionStatusColor(standing)}
                    />
                    {part.dateComplete && formatDate('dd/MM/yyyy', part.dateComplete)}
                  </>
                }
              />
            )
          },
        }),
        listSection({
          title: 'direct_assign',
          list: controller.instructions,
          count: counts.directAssign ?? undefined,
          isShort: true,
          isClosed: true,
          draw: (instruction, index, closeAll) => (
            <EntryCard
              index={index}
              heading={`${translate('direct_assign')}: ${instruction.directorName ?? 'N/A'}`}
              label="content"
              text={instruction.content ?? 'N/A'}
              foot={formatDateText('HH:mm dd/MM/yyyy', instruction.createdDate)}
              edit={
                instruction.createdBy === ownId
                  ? {
                      label: 'edit_direct_assign',
                      run() {
                        closeAll?.()
                        onEditInstruction(instruction)
                      },
                    }
                  : undefined
              }
            />
          ),
        }),
        listSection({
          title: 'origin_task',
          list: controller.origins,
          count: counts.sourceMapMission ?? undefined,
          isShort: true,
          isClosed: true,
          draw: (group) => <OriginGroup group={group} ending={ending} />,
        }),
        section({
          title: 'list_attach_file',
          loaded: controller.files,
          count: counts.fileAndReferences ?? countFiles,
          staysEmpty: true,
          isClosed: true,
          draw: (found) => <FilesAndReferences found={found} ending={ending} />,
        }),
        listSection({
          title: 'org_combination',
          list: controller.combinedUnits,
          count: counts.orgCombination ?? undefined,
          isShort: true,
          isClosed: true,
          draw: ({ orgName, action }, index) => (
            <EntryCard
              index={index}
              heading={orgName ?? 'N/A'}
              label="progress_explain"
              text={action ?? 'N/A'}
            />
          ),
        }),
      ]}
    />
  )
}

const countFiles = ({
  fileMissionDetails: files,
  documentReferences: documents,
}: MissionFilesAndReferences) => files.length + documents.length

interface MissionSectionsProps {
  controller: MissionDetailController
  facts: MissionFacts
  onEditReport(missionProcessId: number): void
  onEditInstruction(instruction: DirectAssignment): void
}
