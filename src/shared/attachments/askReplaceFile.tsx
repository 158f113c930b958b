import { CopyCheck } from 'lucide-react'
import { shownFileName } from '../../models/fileNames'
import { askConfirmation } from '../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../ui_kit/dialogs/PictureMessage'
import { translate } from '../../ui_kit/texts/LanguageController'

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
