import type { SysOrganization } from '../../models/UserInfo'
import { UnitSearch } from '../../shared/units/UnitSearch'
import { ChosenRows } from './ChosenRows'

/** Any number of units, with a search field for adding them. */
export const UnitsField = ({ units, hasError, onChange }: UnitsFieldProps) => (
  <>
    <UnitSearch isMultiple chosen={units} hasError={hasError} onChange={onChange} />
    <ChosenRows
      chosen={units}
      marks="numbers"
      idOf={({ sysOrganizationId }) => sysOrganizationId}
      nameOf={({ name }) => name}
      onChange={onChange}
    >
      {({ pathName, name, abbreviation }) => (
        <div>
          {pathName || name}
          <br />
          <small>{abbreviation}</small>
        </div>
      )}
    </ChosenRows>
  </>
)

interface UnitsFieldProps {
  units: readonly SysOrganization[]
  hasError: boolean
  onChange(units: readonly SysOrganization[]): void
}
