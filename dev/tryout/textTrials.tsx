import { FileText } from 'lucide-react'
import { useState } from 'react'
import type { TextToOpen } from '../../src/shared/signtext/TextToOpen'
import { NamedScreen } from '../../src/ui_kit/navigator/NamedScreen'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'
import { ListWithDetail } from '../../src/ui_kit/panes/ListWithDetail'
import { OptionRow } from '../../src/ui_kit/sheets/OptionRow'

/** Where each text is found: `type` is the list, and `subType` the part of that list. */
const places: readonly (readonly [textId: number, type: number, subType: number])[] = [
  [9001, 1, -10],
  [9002, 1, -99],
  [9005, 2, 0],
  [9006, 0, 2],
  [9007, 3, 10],
  [9008, 1, -40],
  [9009, 1, -80],
  [9013, 0, 1],
  [9021, 1, -70],
  [9022, 2, 0],
]

const texts: readonly TextToOpen[] = places.map(([textId, type, subType]) => ({
  textId,
  type,
  subType,
  // Part -70 contains the texts on which the person is asked for an opinion.
  ...(subType === -70 && { textSignNextId: 7, askOpinion: 'Đồng chí chọn phương án nào?' }),
}))

/** Opens the texts as if from their lists. Sign in as a person who has the text in that list. */
export const textTrials = {
  ...Object.fromEntries(
    texts.map((text) => [`Text ${text.textId}`, () => void navigation.openDetail('/DetailSignScreen', text)]),
  ),
  'Preview of 9021': () =>
    void navigation.showNamed('/DetailSignScreen', { textId: 9021, type: 1, readOnly: true }),
  'Texts beside a list': () => void navigation.openPage(() => <TextsBesideList />),
}

function TextsBesideList() {
  const [text, setText] = useState<TextToOpen | null>(null)
  return (
    <ListWithDetail
      label="Texts"
      detail={text && <NamedScreen key={text.textId} name="/DetailSignScreen" args={text} />}
    >
      {texts.map((each) => (
        <OptionRow
          key={each.textId}
          icon={FileText}
          label={`Text ${each.textId}`}
          onSelect={() => setText(each)}
        />
      ))}
    </ListWithDetail>
  )
}
