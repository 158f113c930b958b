import { Prefs } from '../platform/Prefs'
import { clearPictures } from '../platform/pictureCache/fetchPicture'

/**
 * Deletes the lists, pictures and texts that this device has stored for a person, so that nobody else can find them.
 * Runs in the background.
 */
export function forgetPerson() {
  forgetCopies()
  Prefs.clearMiniProgramTexts()
}

/** Deletes only copies of data that can be downloaded again. */
export function forgetCopies() {
  void Prefs.clearCachedLists()
  void clearPictures()
}
