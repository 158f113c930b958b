import { max, startOfDay } from 'date-fns'
import { bankNow } from '../../../models/dates'
import type { SysOrganization, UserInfo } from '../../../models/UserInfo'
import type { MissionCreateCatalog } from '../../../services/missions/MissionCreateCatalog'
import type { FormRow } from '../../../shared/forms/FormRow'
import { OfficerSearchField } from '../../../shared/people/StaffSearchField'
import type { Loaded } from '../../../state/Loaded'
import { CalendarDateField } from '../../../ui_kit/dates/CalendarDateField'
import { pickDate } from '../../../ui_kit/dates/pickDate'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { DocumentsField } from '../DocumentsField'
import { LoadedSelectField } from '../LoadedSelectField'
import { optionsOf } from '../options'
import { PerformersField } from '../PerformersField'
import { UnitsField } from '../UnitsField'
import { chooseMonthDay } from './chooseMonthDay'
import { type NewItem, type NewMission, reportDetail, timeOf, weekdays } from './newMission'

/** The fields for who assigns the mission, and when its performers report. */
export function assignmentRows(
  catalog: MissionCreateCatalog,
  managers: Loaded<readonly UserInfo[], number>,
  mission: NewMission,
): readonly FormRow<NewMission>[] {
  const time = timeOf(mission.reportType)
  return [
    {
      kind: 'unit',
      key: 'assignUnit',
      label: 'org_assign',
      required: true,
      width: 'long',
      nameOf: ({ pathName }) => pathName,
    },
    {
      kind: 'own',
      key: 'assigner',
      label: 'user_assign',
      required: true,
      width: 'long',
      draw: ({ values: { assignUnit, assigner }, hasError, onChange }) => (
        <LoadedSelectField
          loaded={managers}
          optionsOf={(managers) => (assignUnit ? managers.map(managerOption) : [])}
          selectedId={assigner}
          hasError={hasError}
          onChange={(assigner) => onChange({ assigner })}
        />
      ),
    },
    {
      kind: 'list',
      key: 'reportType',
      label: 'request_report',
      required: true,
      width: 'long',
      options: [...catalog.dateReportMission].map(([id, label]) => ({ id, label })),
    },
    {
      ...timeRow,
      kind: 'list',
      key: 'weekday',
      options: weekdays.map((day) => ({
        id: day,
        label: day === mission.weekday ? reportDetail(mission) : day,
      })),
      when: () => time === 'weekday',
    },
    timeField('monthDay', ({ monthDay }) => chooseMonthDay(monthDay)),
    timeField('quarterStart', ({ quarterStart }) => pickDate({ startDate: quarterStart ?? undefined })),
    {
      ...timeRow,
      kind: 'day',
      key: 'reportDay',
      hint: 'choose',
      earliestDate: firstReportDay(mission),
      when: () => time === 'reportDay',
    },
    {
      kind: 'list',
      key: 'leadLevel',
      label: 'lead_level',
      required: true,
      width: 'long',
      options: catalog.steeringLevels.map(({ id, name: label }) => ({ id, label })).filter(hasNumber),
    },
  ]
}

/** Whether the option has an id. Options without one get the id 0. They are left out, because only the id is sent. */
const hasNumber = ({ id }: { id: number }) => id !== 0

const managerOption = ({ employeeId: id, fullName, employeeCode, positionName }: UserInfo) => ({
  id,
  label: `${fullName} (${employeeCode}) - ${positionName}`,
})

const timeRow = { label: 'time_report', required: true, width: 'long' } as const

/** A field for the day of the report. It shows the day in words. */
const timeField = <Key extends 'monthDay' | 'quarterStart'>(
  key: Key,
  choose: (mission: NewMission) => Promise<NewMission[Key] | undefined>,
): FormRow<NewMission> => ({
  ...timeRow,
  kind: 'own',
  key,
  when: ({ reportType }) => timeOf(reportType) === key,
  draw: ({ values, hasError, onChange }) => (
    <CalendarDateField
      label={translate('time_report')}
      value={reportDetail(values)}
      placeholder={translate('choose')}
      hasError={hasError}
      onTap={async () => {
        const chosen = await choose(values)
        if (chosen) onChange({ [key]: chosen })
      }}
    />
  ),
})

/** The first possible day of a report: today, or the day on which the last item is assigned, if that is later. */
const firstReportDay = ({ items }: NewMission) =>
  max([startOfDay(bankNow()), ...items.map(({ timeDelivery }) => timeDelivery)])

export const furtherAssignmentRows = (mission: NewMission): readonly FormRow<NewMission>[] => [
  {
    kind: 'day',
    key: 'reportEndDate',
    label: 'finish_date_bc',
    width: 'long',
    hint: 'choose',
    earliestDate: firstReportDay(mission),
  },
  { kind: 'box', key: 'isTransferred', label: 'transfer_attach_bc' },
]

export const originRows: readonly FormRow<NewMission>[] = [
  {
    kind: 'own',
    key: 'originDocuments',
    label: 'follow_cv',
    draw: ({ values: { originDocuments }, onChange }) => (
      <DocumentsField
        documents={originDocuments}
        onChange={(originDocuments) => onChange({ originDocuments })}
      />
    ),
  },
  {
    kind: 'text',
    key: 'otherOrigin',
    label: 'follow_other_origin',
    hint: 'text_input',
    lines: 3,
    maxLength: 600,
  },
]

/** The fields for what is to be done, by whom and by when. */
export const itemRows = ({ missionTypes }: MissionCreateCatalog): readonly FormRow<NewItem>[] => [
  { ...longText('content', 'content'), required: true },
  { kind: 'day', key: 'timeDelivery', label: 'date_assgin', required: true, width: 'short' },
  { kind: 'day', key: 'deadline', label: 'dealine', required: true, width: 'short' },
  {
    kind: 'list',
    key: 'missionType',
    label: 'model_task',
    required: true,
    width: 'long',
    options: missionTypes.map(({ missionTypeId: id, name: label }) => ({ id, label })).filter(hasNumber),
  },
  units('unitProcess', 'org_perform', true),
  {
    kind: 'own',
    label: 'user_perform',
    draw: ({ values: { officerProcess }, onChange }) => (
      <PerformersField people={officerProcess} onChange={(officerProcess) => onChange({ officerProcess })} />
    ),
  },
]

export const furtherItemRows = (catalog: MissionCreateCatalog): readonly FormRow<NewItem>[] => [
  units('unitCombination', 'org_combination'),
  {
    kind: 'own',
    label: 'reference_document',
    draw: ({ values: { listDocumentRef }, onChange }) => (
      <DocumentsField
        documents={listDocumentRef}
        onChange={(listDocumentRef) => onChange({ listDocumentRef })}
      />
    ),
  },
  {
    kind: 'own',
    label: 'officer_assign',
    width: 'long',
    draw: ({ values: { officerInCharge }, onChange }) => (
      <OfficerSearchField
        name={officerInCharge?.fullName ?? ''}
        onSelect={(officerInCharge) => onChange({ officerInCharge })}
        onClear={() => onChange({ officerInCharge: null })}
      />
    ),
  },
  choice('reportWithDoc', 'report_attach_vb', catalog.missionReport),
  longText('recordDelivery', 'record_delivery'),
  choice('missionGroup', 'group_task', catalog.missionGroups),
  choice('levelImportant', 'level_important', catalog.missionImportance),
  longText('target', 'goal'),
  choice('missionStyle', 'type_task', catalog.groupTask),
  longText('result', 'result_achieve'),
]

const units = (
  key: 'unitProcess' | 'unitCombination',
  label: TextKey,
  required = false,
): FormRow<NewItem> => ({
  ...{ kind: 'own', key, label, required },
  draw: ({ values, hasError, onChange }) => (
    <UnitsField
      units={values[key]}
      hasError={hasError}
      onChange={(units: readonly SysOrganization[]) => onChange({ [key]: units })}
    />
  ),
})

const longText = (key: 'content' | 'recordDelivery' | 'target' | 'result', label: TextKey) =>
  ({ kind: 'text', key, label, hint: 'text_input', lines: 3, maxLength: 2000 }) as const

const choice = (
  key: 'reportWithDoc' | 'missionGroup' | 'levelImportant' | 'missionStyle',
  label: TextKey,
  labels: ReadonlyMap<string, string>,
) => ({ kind: 'list', key, label, options: optionsOf(labels), width: 'long' }) as const
