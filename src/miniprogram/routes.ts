import { withFrameReady } from '../platform/scriptContext'
import type { Routes } from '../ui_kit/navigator/routes'

export const miniProgramRoutes: Routes = {
  '/parley': async () => (await withFrameReady(import('./SiblingAppLink'))).SiblingAppLink,
}
