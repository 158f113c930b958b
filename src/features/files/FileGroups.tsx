import type { FileModel } from '../../services/files/FileModel'
import { GroupFiles } from '../../shared/files/GroupFiles'
import { useControllerState } from '../../state/hooks'
import styles from './FileGroups.module.css'
import type { PaneController } from './PaneController'
import type { ViewerGroup } from './viewerContent'

export function FileGroups({ groups, pane, onShown }: FileGroupsProps) {
  const { file } = useControllerState(pane)
  const choose = async (chosen: FileModel) => {
    if (await pane.fileChosen(chosen)) onShown()
  }
  return (
    <div className={styles.groups}>
      {groups.map((group) => (
        <section key={group.heading} className={styles.group}>
          <h3>
            {group.heading} ({group.count})
          </h3>
          <GroupFiles group={group} shown={file} onTap={choose} />
        </section>
      ))}
    </div>
  )
}

interface FileGroupsProps {
  groups: readonly ViewerGroup[]
  pane: PaneController
  /** Called when the chosen file has been opened. */
  onShown(): void
}
