import { SignList, SignPart } from '../../services/sign/SignList'
import { useControllerState } from '../../state/hooks'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { FactList } from '../../ui_kit/rows/FactList'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import { translate } from '../../ui_kit/texts/LanguageController'
import styles from './AllFacts.module.css'
import { ClassificationEditor } from './ClassificationEditor'
import { classificationFacts, mainFacts, outcomeFacts, promulgationFacts } from './facts'
import type { SignDetailController } from './SignDetailController'
import { TextTitle } from './TextTitle'

/** Shows all facts about a text. People who may change its classification can do that here. */
export const showAllFacts = (text: SignDetailController) =>
  navigation.show((close) => (
    <SheetOrDialog title={translate('detail_document')} height="88%" tabletWidth="60%">
      <AllFacts text={text} onSaved={close} />
    </SheetOrDialog>
  ))

function AllFacts({ text, onSaved }: { text: SignDetailController; onSaved(): void }) {
  const { value: detail } = useControllerState(text.detail)
  if (!detail) return null
  const shown = text.shownWith(detail)
  const canEdit =
    detail.isEditText &&
    shown.type !== SignList.assistantReview &&
    shown.subType !== SignPart.comingSoon &&
    !text.opened.readOnly
  const facts = (
    <>
      <TextTitle text={text} shown={shown} />
      <FactList facts={[...mainFacts(shown, 'panel'), ...(canEdit ? outcomeFacts(shown) : [])]} areShort />
    </>
  )
  if (!canEdit) {
    return (
      <div className={styles.facts}>
        {facts}
        <FactList facts={[...classificationFacts(detail), ...promulgationFacts(shown)]} areShort />
      </div>
    )
  }
  const saved = () => {
    void text.detail.load()
    onSaved()
  }
  return (
    <ClassificationEditor textId={detail.textId} onSaved={saved}>
      {facts}
    </ClassificationEditor>
  )
}
