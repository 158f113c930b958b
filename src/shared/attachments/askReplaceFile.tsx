import { CopyCheck } from 'lucide-react'
import { shownFileName } from '../../models/fileNames'
import { askConfirmation } from '../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../ui_kit/dialogs/PictureMessage'
import { translate } from '../../ui_kit/texts/LanguageController'

/** Asks whether the new file shall replace the one with the same name. */
export const askReplaceFile = (name: string) =>
  askConfirmation({
    title: translate('upload_file'),
    message: (
      <PictureMessage
        icon={CopyCheck}
      >{`File "${shownFileName(name)}" ${translate('replace_file')}`}</PictureMessage>
    ),
    cancelLabel: translate('cancel_template'),
    confirmLabel: translate('replace'),
  })
