import { startApp } from './startApp'

startApp().catch((error) => {
  // The sign-in page may show already, but it leads nowhere.
  document.getElementById('root')?.replaceChildren()
  throw error
})
