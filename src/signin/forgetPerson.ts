import { Prefs } from '../platform/Prefs'
import { clearPictures } from '../platform/pictureCache/fetchPicture'

/** What this device keeps of a person without their asking, which the next one must not find. Nobody waits for it. */
export function forgetPerson() {
  forgetCopies()
  Prefs.clearMiniProgramTexts()
}

/** Of that only what can be had again. */
export function forgetCopies() {
  void Prefs.clearCachedLists()
  void clearPictures()
}
