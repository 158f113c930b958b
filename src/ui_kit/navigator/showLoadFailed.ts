import { showNotice } from '../dialogs/NoticeDialog'
import { translate } from '../texts/LanguageController'

/** Something that the application loads on first use did not come. */
export const showLoadFailed = () => showNotice(translate('load_failed'))
