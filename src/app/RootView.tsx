import { useEffect } from 'react'
import { useControllerState } from '../state/hooks'
import { LoadingOverlayView } from '../ui_kit/busy/LoadingOverlayView'
import { ResponsiveScreen } from '../ui_kit/look/ResponsiveScreen'
import { NavigatorView } from '../ui_kit/navigator/NavigatorView'
import { ScreenGuard } from '../ui_kit/navigator/ScreenGuard'
import { OrientationFrame } from '../ui_kit/orientation/OrientationFrame'
import { language } from '../ui_kit/texts/LanguageController'
import { ToastView } from '../ui_kit/toasts/ToastView'
import { releasePress } from './firstPage/heldPress'

export function RootView() {
  const { code } = useControllerState(language)
  useEffect(() => {
    document.documentElement.lang = code
  }, [code])
  useEffect(() => void releasePress(), [])

  return (
    <ScreenGuard>
      <ResponsiveScreen>
        <OrientationFrame>
          <LoadingOverlayView>
            <NavigatorView />
          </LoadingOverlayView>
          <ToastView />
        </OrientationFrame>
      </ResponsiveScreen>
    </ScreenGuard>
  )
}
