import { startApp } from './startApp'

startApp().catch((error) => {
  // What only did not come may come next time. With wrong settings there is nothing to show.
  if (!(error instanceof TypeError)) document.getElementById('root')?.replaceChildren()
  throw error
})
