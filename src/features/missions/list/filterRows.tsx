import type { MissionCatalog } from '../../../services/missions/MissionCatalog'
import type { SearchFilter } from '../../../services/missions/MissionSearch'
import type { FormRow } from '../../../shared/forms/FormRow'
import { MissionTypeFilter } from '../../../shared/missions/MissionTypeFilter'
import { OfficerSearchField } from '../../../shared/people/StaffSearchField'
import type { Layout } from '../../../ui_kit/look/layout'
import { optionsOf } from '../options'
import { PerformersField } from '../PerformersField'

/** The fields of the filter, from the top down. Until the catalogue has loaded, their options are missing. */
export const filterRows = (
  catalog: MissionCatalog | null,
  layout: Layout,
): readonly FormRow<SearchFilter>[] => [
  { label: 'org_perform', kind: 'unit', key: 'orgPerform', nameOf: pathNameOf },
  { label: 'mission_deadline', kind: 'days', from: 'deadlineFrom', to: 'deadlineTo' },
  { label: 'origin', kind: 'text', key: 'sourceText', hint: 'input_id_origin_vb' },
  { label: 'request_report', kind: 'list', key: 'frequency', options: optionsOf(catalog?.frequencyUpdates) },
  { label: 'updated_date', kind: 'days', from: 'updatedFrom', to: 'updatedTo' },
  { label: 'org_assign', kind: 'unit', key: 'orgAssign', nameOf: pathNameOf },
  {
    label: 'user_assign',
    kind: 'own',
    draw: ({ values: { assigner }, onChange }) => (
      <OfficerSearchField
        name={assigner ? `${assigner.fullName} (${assigner.loginName})` : ''}
        onSelect={(assigner) => onChange({ assigner })}
        onClear={() => onChange({ assigner: null })}
      />
    ),
  },
  { label: 'date_assgin', kind: 'days', from: 'assignFrom', to: 'assignTo' },
  {
    label: 'user_perform',
    kind: 'own',
    draw: ({ values: { performers }, onChange }) => (
      <PerformersField people={performers} onChange={(performers) => onChange({ performers })} />
    ),
  },
  { label: 'progress_specific', kind: 'list', key: 'percent', options: optionsOf(catalog?.mapPeriodLevel) },
  { label: 'lead_level', kind: 'list', key: 'steeringLevel', options: optionsOf(catalog?.mapSteeringLevel) },
  {
    label: 'model_task',
    kind: 'own',
    when: () => layout === 'tablet',
    draw: ({ values, onChange }) => (
      <MissionTypeFilter
        allTypes={catalog?.missionTypes ?? []}
        chosenTypes={values.missionTypes}
        onChange={(missionTypes) => onChange({ missionTypes })}
      />
    ),
  },
  { label: 'actual_complete_date', kind: 'days', from: 'actualCompleteFrom', to: 'actualCompleteTo' },
]

const pathNameOf = ({ pathName }: { pathName: string }) => pathName
