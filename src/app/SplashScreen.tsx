import { useEffect } from 'react'
import { navigation } from '../ui_kit/navigator/NavigationService'

/** An empty page, which opens the sign-in page after a moment. */
export function SplashScreen() {
  useEffect(() => {
    const timer = setTimeout(() => navigation.resetTo('/LoginScreen'), 100)
    return () => clearTimeout(timer)
  }, [])
  return null
}
