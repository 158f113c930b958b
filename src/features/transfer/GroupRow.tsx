import type { DocumentGroup, GroupType } from '../../services/documents/DocumentGroup'
import { useControllerState } from '../../state/hooks'
import { PagedRows } from '../../ui_kit/lists/PagedRows'
import { Disclosure } from '../../ui_kit/sections/Disclosure'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { GroupController } from './GroupController'
import styles from './GroupRow.module.css'
import { type GroupMember, isOfPeople, sizeOf } from './groupMembers'
import { MemberRow } from './MemberRow'

/** A group with a check box. People can open it to see its members. */
export function GroupRow({ group, search, isTicked, onToggle }: GroupRowProps) {
  const t = useTexts()
  const { filter, transferredGroupIds } = useControllerState(search)
  const isOpen = useControllerState(search.opened).ids.has(group.groupId ?? 0)
  const { name, groupId, documentGroupType, documentGroupScope } = group
  return (
    <div className={styles.row}>
      <Disclosure
        isOpen={isOpen}
        onToggle={() => search.opened.toggle(group)}
        header={
          <div className={styles.header}>
            <label className={styles.tick}>
              <input type="checkbox" aria-label={name ?? ''} checked={isTicked} onChange={onToggle} />
            </label>
            <div>
              <p className={styles.name}>
                {name} <span>({sizeOf(group)})</span>
                {transferredGroupIds.has(groupId ?? 0) && <em> ({t('transferred')})</em>}
              </p>
              <p className={styles.tags}>
                <span data-type={documentGroupType}>{nameOf(filter?.groupTypes, documentGroupType)}</span>
                <span data-scope={documentGroupScope}>{nameOf(filter?.groupScopes, documentGroupScope)}</span>
              </p>
            </div>
          </div>
        }
      >
        <Members group={group} search={search} />
      </Disclosure>
    </div>
  )
}

interface GroupRowProps {
  group: DocumentGroup
  search: GroupController
  isTicked: boolean
  onToggle(): void
}

function Members({ group, search }: Pick<GroupRowProps, 'group' | 'search'>) {
  const t = useTexts()
  const { transferredUserIds } = useControllerState(search)
  const noteOf = ({ id }: GroupMember) =>
    isOfPeople(group) && transferredUserIds.has(id) ? t('transferred') : undefined
  return (
    <div className={styles.members}>
      <PagedRows list={search.membersOf(group)}>
        {(member) => <MemberRow member={member} note={noteOf(member)} />}
      </PagedRows>
    </div>
  )
}

const nameOf = (types: readonly GroupType[] | null | undefined, id: number | null) =>
  types?.findLast(({ typeId }) => typeId === id)?.typeName
