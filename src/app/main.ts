import { SettingsError } from '../platform/configuration'
import { startApp } from './startApp'

startApp().catch((error) => {
  // With wrong settings there is nothing to show. Anything else may come next time.
  if (error instanceof SettingsError) document.getElementById('root')?.remove()
  throw error
})
