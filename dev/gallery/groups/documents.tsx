import { chooseDays } from '../../../src/shared/documents/DocumentDateFilterSheet'
import { chooseDocuments } from '../../../src/shared/documents/DocumentPickerScreen'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import type { Group } from '../table'

export const documents: Group = {
  DocumentPickerScreen: {
    filled: async () => {
      const chosen = await chooseDocuments()
      if (chosen) showToast(chosen.map(({ title }) => title).join(', '))
    },
  },
  DocumentDateFilterSheet: {
    'wrong days': () => chooseDays({ fromDate: new Date(2024, 5, 2), toDate: new Date(2024, 5, 1) }),
  },
}
