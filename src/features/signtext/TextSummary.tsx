import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import { SignList } from '../../services/sign/SignList'
import { PromulgationNotice } from '../../shared/documents/PromulgationNotice'
import { useLayout } from '../../ui_kit/look/useLayout'
import { FactList } from '../../ui_kit/rows/FactList'
import { DetailSummary } from '../../ui_kit/sections/DetailSummary'
import { showAllFacts } from './AllFacts'
import { mainFacts } from './facts'
import type { SignDetailController } from './SignDetailController'
import { TextTitle } from './TextTitle'

export function TextSummary({ text, detail }: { text: SignDetailController; detail: DetailSignModel }) {
  const size = useLayout() === 'phone' ? 'page' : 'card'
  const shown = text.shownWith(detail)
  const { type } = shown
  return (
    <>
      {withPromulgationNotice.includes(type) && (
        <PromulgationNotice opinion={detail.opinionPromulgate} person={detail.opinionPromulgateUser} />
      )}
      <DetailSummary onViewAll={() => showAllFacts(text)}>
        <TextTitle text={text} shown={shown} showsUrgency={type !== SignList.promulgation} />
        <FactList facts={mainFacts(shown, size)} areShort />
      </DetailSummary>
    </>
  )
}

const withPromulgationNotice: readonly number[] = [
  SignList.submitted,
  SignList.signature,
  SignList.promulgation,
]
