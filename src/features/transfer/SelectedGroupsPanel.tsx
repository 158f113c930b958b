import { X } from 'lucide-react'
import { useControllerState } from '../../state/hooks'
import { RemoveButton } from '../../ui_kit/buttons/RemoveButton'
import { PagedRows } from '../../ui_kit/lists/PagedRows'
import { ExpandableGroupRow } from '../../ui_kit/sections/ExpandableGroupRow'
import { MemberRow } from './MemberRow'
import type { ChosenGroup } from './Recipients'
import styles from './SelectedGroupsPanel.module.css'
import type { TransferController } from './TransferController'
import panelStyles from './TransferRecipientsPanel.module.css'

/** The chosen groups. People can remove single members. */
export function SelectedGroupsPanel({ transfer }: { transfer: TransferController }) {
  const { groups } = useControllerState(transfer)
  if (groups.length === 0) return null
  return (
    <ul className={panelStyles.list}>
      {groups.map((chosen) => (
        <li key={chosen.group.groupId}>
          <SelectedGroup transfer={transfer} chosen={chosen} />
        </li>
      ))}
    </ul>
  )
}

function SelectedGroup({ transfer, chosen }: { transfer: TransferController; chosen: ChosenGroup }) {
  const { ids: takenOutIds } = useControllerState(chosen.takenOut)
  const { group, members, size } = chosen
  return (
    <ExpandableGroupRow
      initiallyExpanded={false}
      header={
        <div className={panelStyles.recipient}>
          <span>
            {group.name} <small>({size - takenOutIds.size})</small>
          </span>
          <RemoveButton name={group.name ?? ''} onRemove={() => transfer.groupRemoved(chosen)} />
        </div>
      }
    >
      <div className={styles.members}>
        <PagedRows list={members}>
          {(member) =>
            !takenOutIds.has(member.id) && (
              <MemberRow member={member}>
                <RemoveButton
                  icon={X}
                  name={member.name}
                  onRemove={() => transfer.memberRemoved(chosen, member)}
                />
              </MemberRow>
            )
          }
        </PagedRows>
      </div>
    </ExpandableGroupRow>
  )
}
