import { SessionStore } from '../state/Session'
import type { ScreenProps } from '../ui_kit/navigator/routes'
import { MiniAppView } from './view/MiniAppView'

/** Shows the sibling product Parley, which is a mini-program. `args` names the item that a push message should open. */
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
