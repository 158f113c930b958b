import { useState } from 'react'
import { AppTextField } from '../../../src/ui_kit/fields/AppTextField'
import { FormDialog } from '../../../src/ui_kit/forms/FormDialog'
import { navigation } from '../../../src/ui_kit/navigator/NavigationService'
import { longText } from '../samples'
import type { Group } from '../table'

export const forms: Group = {
  FormDialog: {
    empty: () => navigation.show((close) => <SkipForm text="" onSent={close} />),
    'many fields': () =>
      navigation.show((close) => <SkipForm text={longText} fieldCount={6} onSent={close} />),
  },
}

function SkipForm({ text, fieldCount = 1, onSent }: SkipFormProps) {
  const [texts, setTexts] = useState(Array.from({ length: fieldCount }, () => text))
  return (
    <FormDialog
      title="Bỏ qua văn bản"
      isChanged={texts.some((each) => each !== text)}
      confirmLabel="Bỏ qua"
      canConfirm={texts.every((each) => each !== '')}
      onConfirm={() => onSent()}
    >
      {texts.map((value, index) => (
        <AppTextField
          // biome-ignore lint/suspicious/noArrayIndexKey: the fields never change
          key={index}
          hint={`Lý do ${index + 1}`}
          lines={4}
          value={value}
          onChange={(typed) => setTexts(texts.with(index, typed))}
        />
      ))}
    </FormDialog>
  )
}

interface SkipFormProps {
  text: string
  fieldCount?: number
  onSent(): void
}
