import { Eraser, Fingerprint } from 'lucide-react'
import { useState } from 'react'
import { IconButton } from '../../../src/ui_kit/buttons/IconButton'
import { AppTextField } from '../../../src/ui_kit/fields/AppTextField'
import { CharLimitedField } from '../../../src/ui_kit/fields/CharLimitedField'
import { LabeledField } from '../../../src/ui_kit/fields/LabeledField'
import { NumberStepperField } from '../../../src/ui_kit/fields/NumberStepperField'
import { RadioOptionGroup } from '../../../src/ui_kit/fields/RadioOptionGroup'
import { PasswordField, UserNameField } from '../../../src/ui_kit/fields/SignInFields'
import { SwitchRow } from '../../../src/ui_kit/fields/SwitchRow'
import { TapField } from '../../../src/ui_kit/fields/TapField'
import { LanguageSwitch } from '../../../src/ui_kit/texts/LanguageSwitch'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longText } from '../samples'
import type { Group } from '../table'

export const fields: Group = {
  AppTextField: {
    empty: <TextField />,
    filled: <TextField start="Phòng họp tầng 12" />,
    focused: <TextField start="Phòng họp tầng 12" autoFocus />,
    wrong: <TextField start="0912" hasError />,
    disabled: <TextField start="Phòng họp tầng 12" disabled />,
    'for a search': <TextField searchIcon="end" onSubmit={showToast} />,
    'for a search, icon first': <TextField searchIcon="start" start={longText} />,
    'several lines': <TextField lines={3} start={longText.repeat(2)} />,
  },
  LabeledField: {
    filled: (
      <LabeledField label="Địa điểm">
        <TextField start="Hội sở" />
      </LabeledField>
    ),
    'required, with a button': (
      <LabeledField
        label="Nội dung"
        isRequired
        trailing={<IconButton icon={Eraser} label="Xóa" onClick={() => showToast('Đã xóa')} />}
      >
        <TextField />
      </LabeledField>
    ),
    'very long text': (
      <LabeledField label={longText} isRequired>
        <TextField />
      </LabeledField>
    ),
  },
  CharLimitedField: {
    empty: <CommentField />,
    'too long': <CommentField start={longText.repeat(16)} />,
    'that takes no more': <CommentField start="Đồng ý" maxLength={2000} />,
  },
  UserNameField: {
    filled: <UserName />,
  },
  PasswordField: {
    empty: <Password />,
    filled: <Password start="practice" />,
  },
  NumberStepperField: {
    'at its start': <Stepper label="Sức chứa tối thiểu" />,
    'at its end, very long text': <Stepper label={longText} start={999} />,
  },
  RadioOptionGroup: {
    filled: <ReadState />,
  },
  SwitchRow: {
    on: <Switch label="Đăng nhập bằng vân tay" startsOn />,
    'off, very long text': <Switch label={longText} />,
  },
  TapField: {
    empty: <TapField label="Phòng họp" value="" placeholder="Chọn phòng họp" onTap={tap} />,
    filled: <TapField label="Phòng họp" value="Phòng họp tầng 12" onTap={tap} onClear={tap} />,
    'wrong, very long text': <TapField label="Phòng họp" value={longText} hasError onTap={tap} />,
  },
  LanguageSwitch: {
    filled: <LanguageSwitch />,
  },
}

function tap() {
  showToast('Đã nhấn')
}

function Stepper({ label, start = 0 }: { label: string; start?: number }) {
  const [value, setValue] = useState(start)
  return <NumberStepperField label={label} unit="chỗ" value={value} onChange={setValue} />
}

function Switch({ label, startsOn = false }: { label: string; startsOn?: boolean }) {
  const [isOn, setOn] = useState(startsOn)
  return <SwitchRow icon={Fingerprint} label={label} isOn={isOn} onSwitch={setOn} />
}

function TextField({ start = '', ...field }: Started<typeof AppTextField>) {
  const [value, setValue] = useState(start)
  return <AppTextField hint="Nhập nội dung" {...field} value={value} onChange={setValue} />
}

/** The properties of a field, and the text with which it starts. */
type Started<Component extends (props: never) => unknown> = Partial<
  Parameters<Component>[0] & { start: string }
>

function CommentField({ start = '', ...field }: Started<typeof CharLimitedField>) {
  const [value, setValue] = useState(start)
  return (
    <CharLimitedField
      label="Ý kiến chỉ đạo"
      hint="Nhập ý kiến"
      lines={5}
      {...field}
      value={value}
      onChange={setValue}
    />
  )
}

function UserName() {
  const [value, setValue] = useState('anna.b')
  return <UserNameField value={value} onChange={setValue} />
}

function Password({ start = '' }) {
  const [value, setValue] = useState(start)
  return <PasswordField value={value} onChange={setValue} />
}

function ReadState() {
  const [value, setValue] = useState(1)
  const options = ['Tất cả', 'Đã đọc', 'Chưa đọc'].map((label, index) => ({ label, value: index }))
  return <RadioOptionGroup label="Trạng thái đọc" options={options} value={value} onChange={setValue} />
}
