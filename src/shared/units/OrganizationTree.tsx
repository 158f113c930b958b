import { ChevronRight } from 'lucide-react'
import { useState } from 'react'
import type { SysOrganization } from '../../models/UserInfo'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import styles from './OrganizationTree.module.css'
import type { OrganizationTreeValue } from './OrganizationTreeController'
import { type UnitChoice, UnitRow } from './UnitRow'

/** Shows the root unit and the level below it. Deeper levels load when people open them. */
export function OrganizationTree({ value: { root, units }, onOpen, choice }: OrganizationTreeProps) {
  const t = useTexts()
  const [openIds, setOpenIds] = useState<ReadonlySet<number>>(new Set())

  const open = async (id: number) => {
    try {
      if (await onOpen(id)) setOpenIds((ids) => new Set(ids).add(id))
    } catch {
      showErrorToast(t('error_data'))
    }
  }
  const close = (id: number) => setOpenIds((ids) => new Set([...ids].filter((each) => each !== id)))

  const levelOf = (units: readonly SysOrganization[], level: number) => (
    <ul className={styles.level}>
      {units.map((unit) => {
        const id = unit.sysOrganizationId
        if (id === root?.sysOrganizationId) return null
        const isOpen = openIds.has(id)
        const arrow = (
          <IconButton
            icon={ChevronRight}
            label={`${t('sub_units')} ${unit.name}`}
            aria-expanded={isOpen}
            onClick={() => (isOpen ? close(id) : open(id))}
          />
        )
        return (
          <li key={id}>
            <UnitRow
              unit={unit}
              choice={choice}
              level={level}
              arrow={<span className={styles.arrow}>{!unit.isLeaf && arrow}</span>}
            >
              {unit.name}
            </UnitRow>
            {isOpen && levelOf(unit.subListOrganization, level + 1)}
          </li>
        )
      })}
    </ul>
  )

  return (
    <>
      {root && (
        <UnitRow unit={root} choice={choice}>
          <strong>{root.name}</strong>
        </UnitRow>
      )}
      {levelOf(units, 0)}
    </>
  )
}

interface OrganizationTreeProps {
  value: OrganizationTreeValue
  /** Loads the units below this one. */
  onOpen(unitId: number): Promise<boolean | undefined>
  choice: UnitChoice
}
