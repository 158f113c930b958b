import { SessionStore } from '../state/Session'
import type { ScreenProps } from '../ui_kit/navigator/routes'
import { MiniAppView } from './view/MiniAppView'

/** Shows the sibling product Parley as a tab, as a menu entry, or as a page over others with a single item. */
export function SiblingAppLink({ args, close }: ScreenProps<'/parley'>) {
  const session = SessionStore.current
  const { featureId = '', textId = 0 } = args ?? {}
  return (
    <MiniAppView
      packageBytes={session.miniProgramPackage}
      initParams={{
        accessToken: session.accessToken,
        refreshToken: session.refreshToken,
        expiresIn: session.expiresIn,
        accountType: session.accountType,
        featureId,
        textId,
        serverPublicKey: session.serverPublicKey,
        mKey: session.sessionKey,
        mIV: session.sessionIv,
      }}
      close={close}
    />
  )
}
