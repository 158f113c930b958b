import { Prefs } from '../platform/Prefs'
import { clearPictures } from '../platform/pictureCache/fetchPicture'

/**
 * Deletes what this device has stored about a person automatically, so that the next person can't find it. Nobody waits
 * for this.
 */
export function forgetPerson() {
  forgetCopies()
  Prefs.clearMiniProgramTexts()
}

/** Deletes only copies of what can be downloaded again. */
export function forgetCopies() {
  void Prefs.clearCachedLists()
  void clearPictures()
}
