import { Prefs } from '../platform/Prefs'
import { clearPictures } from '../platform/pictureCache/fetchPicture'

/** What this device keeps of a person without their asking, which the next one must not find. Nobody waits for it. */
export function forgetPerson() {
  void Prefs.clearCachedLists()
  void clearPictures()
  Prefs.clearMiniProgramTexts()
}
