import { useState, useSyncExternalStore } from 'react'
import { SessionStore } from '../../state/Session'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { PersonPicture } from './PersonPicture'
import styles from './UserAvatar.module.css'

/** The signed-in person. Another picture, chosen on the profile page, shows as soon as that is closed. */
export function UserAvatar({ size }: { size: number }) {
  const picture = useSyncExternalStore(
    navigation.subscribe,
    () => SessionStore.current.profileImage?.imageData,
  )
  const [unreadable, setUnreadable] = useState<string>()
  const { gender } = SessionStore.current.user
  return (
    <span className={styles.avatar}>
      {picture && picture !== unreadable ? (
        <img src={picture} width={size} height={size} alt="" onError={() => setUnreadable(picture)} />
      ) : (
        <PersonPicture person={{ sex: gender }} size={size} />
      )}
    </span>
  )
}
