import { Camera, Plus, RefreshCw } from 'lucide-react'
import { ButtonPair } from '../../../src/ui_kit/buttons/ButtonPair'
import { CancelContinueBar } from '../../../src/ui_kit/buttons/CancelContinueBar'
import { CopyButton } from '../../../src/ui_kit/buttons/CopyButton'
import { FilterButton, SearchButton } from '../../../src/ui_kit/buttons/FilterButton'
import { FloatingButton } from '../../../src/ui_kit/buttons/FloatingButton'
import { IconButton } from '../../../src/ui_kit/buttons/IconButton'
import { PrimaryButton } from '../../../src/ui_kit/buttons/PrimaryButton'
import { ToTopButton } from '../../../src/ui_kit/buttons/ToTopButton'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import type { Group } from '../table'

const pressed = () => showToast('Đã nhấn')

export const buttons: Group = {
  PrimaryButton: {
    filled: <PrimaryButton onClick={pressed}>Chuyển văn bản</PrimaryButton>,
    outlined: (
      <PrimaryButton look="outlined" onClick={pressed}>
        Hủy
      </PrimaryButton>
    ),
    tinted: (
      <PrimaryButton look="tinted" onClick={pressed}>
        <Camera size={20} aria-hidden />
        Chụp lại
      </PrimaryButton>
    ),
    disabled: <PrimaryButton disabled>Chuyển văn bản</PrimaryButton>,
    'long text': (
      <PrimaryButton onClick={pressed}>
        <Plus size={20} aria-hidden />
        Thêm đơn vị phối hợp xử lý và các cá nhân nhận văn bản để biết
      </PrimaryButton>
    ),
  },
  FilterButton: {
    idle: <FilterButton isInForce={false} onClick={pressed} />,
    'in force': <FilterButton isInForce onClick={pressed} />,
  },
  SearchButton: {
    idle: <SearchButton keyword="" onClick={pressed} />,
    'in force': <SearchButton keyword="họp" onClick={pressed} />,
  },
  ButtonPair: {
    filled: <ButtonPair cancelLabel="Hủy" confirmLabel="Tiếp tục" onCancel={pressed} onConfirm={pressed} />,
    'long text': (
      <ButtonPair
        cancelLabel="Để sau"
        confirmLabel="Ký và ban hành văn bản"
        onCancel={pressed}
        onConfirm={pressed}
      />
    ),
  },
  CancelContinueBar: {
    filled: <CancelContinueBar canContinue onCancel={pressed} onContinue={pressed} />,
    'nothing chosen': <CancelContinueBar canContinue={false} onCancel={pressed} onContinue={pressed} />,
  },
  CopyButton: {
    filled: <CopyButton label="Sao chép số sê-ri" text="5401010F3A77C2" />,
  },
  FloatingButton: {
    filled: <Floating />,
    resting: <Floating isResting />,
  },
  IconButton: {
    filled: <IconButton icon={RefreshCw} label="Tải lại" onClick={pressed} />,
    disabled: <IconButton icon={RefreshCw} label="Tải lại" disabled />,
  },
  ToTopButton: {
    filled: (
      <div style={{ position: 'relative', height: 88 }}>
        <ToTopButton label="Về đầu danh sách" onClick={pressed} />
      </div>
    ),
  },
}

/** Puts the button into a box, because it floats in the lower corner of its parent element. */
function Floating({ isResting }: { isResting?: boolean }) {
  return (
    <div style={{ position: 'relative', height: 88 }}>
      <FloatingButton label="Chọn văn bản để ký" isResting={isResting} onClick={pressed}>
        <Plus aria-hidden />
      </FloatingButton>
    </div>
  )
}
