import { useSyncExternalStore } from 'react'
import { SessionStore } from '../../state/Session'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { PersonPicture } from './PersonPicture'
import { Portrait } from './Portrait'

/** The picture of the signed-in person. A new one appears as soon as the profile page closes. */
export function UserAvatar({ size }: { size: number }) {
  const picture = useSyncExternalStore(
    navigation.subscribe,
    () => SessionStore.current.profileImage?.imageData,
  )
  return (
    <Portrait picture={picture} size={size}>
      <PersonPicture person={{ sex: SessionStore.current.user.gender }} size={size} />
    </Portrait>
  )
}
