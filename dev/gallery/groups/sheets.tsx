import { Camera, File, Image } from 'lucide-react'
import { DialogTitleBar } from '../../../src/ui_kit/dialogs/DialogTitleBar'
import { navigation } from '../../../src/ui_kit/navigator/NavigationService'
import { BottomSheetPanel } from '../../../src/ui_kit/sheets/BottomSheetPanel'
import { OptionRow } from '../../../src/ui_kit/sheets/OptionRow'
import { longText } from '../samples'
import type { Group } from '../table'

export const sheets: Group = {
  BottomSheetPanel: {
    filled: () =>
      navigation.show(() => (
        <BottomSheetPanel>
          <DialogTitleBar title="Chọn lãnh đạo theo đơn vị" />
          <p style={{ margin: 20 }}>{longText.repeat(30)}</p>
        </BottomSheetPanel>
      )),
  },
  OptionRow: {
    filled: () =>
      navigation.show<string>((close) => (
        <BottomSheetPanel height="fit-content" label="Đính kèm">
          <OptionRow icon={Camera} label="Chụp ảnh" onSelect={() => close('camera')} />
          <OptionRow icon={Image} label="Chọn ảnh từ thư viện" onSelect={() => close('gallery')} />
          <OptionRow icon={File} label={longText} onSelect={() => close('file')} />
        </BottomSheetPanel>
      )),
  },
}
