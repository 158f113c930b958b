import { useEffect } from 'react'
import { navigation } from '../ui_kit/navigator/NavigationService'

/** An empty page that leads to the sign-in page. */
export function SplashScreen() {
  useEffect(() => {
    const timer = setTimeout(() => navigation.resetTo('/LoginScreen'), 100)
    return () => clearTimeout(timer)
  }, [])
  return null
}
