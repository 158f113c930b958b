import '../ui_kit/look/look.css'
import '../ui_kit/look/base.css'
import '../ui_kit/look/fonts.css'
import { flushSync } from 'react-dom'
import { createRoot, hydrateRoot } from 'react-dom/client'
import { CrashReporter } from '../platform/CrashReporter'
import { buildMode, envValue, loadEnv, setBuildMode } from '../platform/configuration'
import { inTime } from '../platform/inTime'
import { followKeyboard } from '../platform/keyboard'
import { Logger } from '../platform/Logger'
import { followOtherTabs } from '../platform/otherTabs'
import { Prefs } from '../platform/Prefs'
import { PushService } from '../platform/PushService'
import { LoginScreen } from '../signin/LoginScreen'
import { signedInElsewhere } from '../signin/performLogout'
import { providePushTargets } from '../signin/push/pushTargets'
import { receivePushMessages } from '../signin/push/receivePushMessages'
import { takeSignInLink } from '../signin/signInLink'
import { eventBus } from '../state/EventBus'
import { registry } from '../state/ServiceRegistry'
import { SessionStore } from '../state/Session'
import { SessionExpired } from '../state/SessionWatcher'
import { StateController } from '../state/StateController'
import { followWindow } from '../ui_kit/look/layout'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { language } from '../ui_kit/texts/LanguageController'
import { AppStateObserver } from './AppStateObserver'
import { showExpiredSession } from './expiredSession'
import { removeForeignElements } from './firstPage/foreignElements'
import { RootView } from './RootView'
import { registerServices } from './registrations'

export async function startApp() {
  const link = takeSignInLink()
  await Promise.all([loadEnv(), language.languageChanged(Prefs.isVietnamese() ? 'vi' : 'en')])
  setBuildMode(envValue('BUILD_MODE'))
  registerServices()

  const crashes = registry.get(CrashReporter)
  crashes.init()
  providePushTargets(async () => (await import('./pushTargets')).pushTargets)
  receivePushMessages()
  registry
    .get(PushService)
    .init()
    .catch((error) => Logger.info('PushService', error))
  if (import.meta.env.DEV) StateController.observer = new AppStateObserver()
  if (buildMode() !== 'prod') (await inTime(import('../network/logRequests'))).logRequests()
  void Prefs.clearCachedLists()
  eventBus.on(SessionExpired, showExpiredSession)
  followOtherTabs(signedInElsewhere)

  // These listeners cover all screens. People who touch or type anything aren't signed out for inactivity.
  for (const sign of ['pointerdown', 'input']) {
    document.addEventListener(sign, () => SessionStore.current.watcher.restart(), { capture: true })
  }
  // The session may have expired while a phone was asleep. Nobody must be able to read its pages then.
  document.addEventListener('visibilitychange', () => SessionStore.current.watcher.check())

  followWindow()
  followKeyboard()
  navigation.register({ '/LoginScreen': () => LoginScreen })
  await navigation.resetTo('/LoginScreen', link)
  const root = document.getElementById('root') as HTMLElement
  const options = { onCaughtError: reportError }
  if (root.hasChildNodes()) {
    removeForeignElements(root)
    // Draw at once, before extensions add their elements again.
    flushSync(() => hydrateRoot(root, <RootView />, options))
  } else createRoot(root, options).render(<RootView />)
  void crashes.started()
}
