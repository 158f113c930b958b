import { SessionStore } from '../state/Session'
import type { ScreenProps } from '../ui_kit/navigator/routes'
import { MiniAppView } from './view/MiniAppView'

/** The sibling product Parley: a tab, a menu entry, or a page over others that shows one item. */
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
