import { max, startOfDay } from 'date-fns'
import type { UserInfo } from '../../../models/UserInfo'
import type { MissionCreateCatalog } from '../../../services/missions/MissionCreateCatalog'
import type { FormRow } from '../../../shared/forms/FormRow'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { DocumentsField } from '../DocumentsField'
import { optionsOf } from '../options'
import styles from './MissionCreateForm.module.css'
import { MonthDayField } from './MonthDayField'
import { type NewItem, type NewMission, timeOf, weekdays } from './newMission'

// The fields of a new mission.

/** Who assigns it, and how its performers report. */
export function assignmentRows(
  catalog: MissionCreateCatalog,
  managers: readonly UserInfo[],
  mission: NewMission,
): readonly FormRow<NewMission>[] {
  const time = timeOf(mission.reportType)
  const timeRow = { label: 'time_report', required: true, width: 'long' } as const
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
      kind: 'list',
      key: 'assigner',
      label: 'user_assign',
      required: true,
      width: 'long',
      options: managers.map(({ employeeId: id, fullName, employeeCode, positionName }) => ({
        id,
        label: `${fullName} (${employeeCode}) - ${positionName}`,
      })),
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
      options: weekdays.map((day) => ({ id: day, label: day })),
      when: () => time === 'weekday',
    },
    {
      ...timeRow,
      kind: 'own',
      key: 'monthDay',
      when: () => time === 'monthDay',
      draw: ({ values: { monthDay }, hasError, onChange }) => (
        <MonthDayField day={monthDay} hasError={hasError} onChange={(monthDay) => onChange({ monthDay })} />
      ),
    },
    { ...timeRow, kind: 'day', key: 'quarterStart', hint: 'choose', when: () => time === 'quarterStart' },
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
      options: catalog.steeringLevels.map(({ id, name: label }) => ({ id, label })),
    },
  ]
}

/** Nobody reports before today, or before everything is assigned. */
const firstReportDay = ({ items }: NewMission) =>
  max([startOfDay(new Date()), ...items.map(({ timeDelivery }) => timeDelivery)])

export const furtherAssignmentRows = (mission: NewMission): readonly FormRow<NewMission>[] => [
  {
    kind: 'day',
    key: 'reportEndDate',
    label: 'finish_date_bc',
    width: 'long',
    hint: 'choose',
    earliestDate: firstReportDay(mission),
  },
  {
    kind: 'own',
    draw: ({ values: { isTransferred }, onChange }) => (
      <label className={styles.tick}>
        <input
          type="checkbox"
          checked={isTransferred}
          onChange={() => onChange({ isTransferred: !isTransferred })}
        />
        {translate('transfer_attach_bc')}
      </label>
    ),
  },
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

/** What is to be done, by whom and by when. */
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
    options: missionTypes.map(({ missionTypeId: id, name: label }) => ({ id, label })),
  },
  { kind: 'units', key: 'unitProcess', label: 'org_perform', required: true },
  { kind: 'people', key: 'officerProcess', label: 'user_perform' },
]

export const furtherItemRows = (catalog: MissionCreateCatalog): readonly FormRow<NewItem>[] => [
  { kind: 'units', key: 'unitCombination', label: 'org_combination' },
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
  { kind: 'person', key: 'officerInCharge', label: 'officer_assign', width: 'long' },
  choice('reportWithDoc', 'report_attach_vb', catalog.missionReport),
  longText('recordDelivery', 'record_delivery'),
  choice('missionGroup', 'group_task', catalog.missionGroups),
  choice('levelImportant', 'level_important', catalog.missionImportance),
  longText('target', 'goal'),
  choice('missionStyle', 'type_task', catalog.groupTask),
  longText('result', 'result_achieve'),
]

const longText = (key: 'content' | 'recordDelivery' | 'target' | 'result', label: TextKey) =>
  ({ kind: 'text', key, label, hint: 'text_input', lines: 3, maxLength: 2000 }) as const

const choice = (
  key: 'reportWithDoc' | 'missionGroup' | 'levelImportant' | 'missionStyle',
  label: TextKey,
  labels: ReadonlyMap<string, string>,
) => ({ kind: 'list', key, label, options: optionsOf(labels), width: 'long' }) as const
