import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import { FactList } from '../../shared/documents/FactList'
import { PromulgationNotice } from '../../shared/documents/PromulgationNotice'
import { useLayout } from '../../ui_kit/look/useLayout'
import { ViewDetailButton } from '../../ui_kit/rows/ViewDetailButton'
import { showAllFacts } from './AllFacts'
import { mainFacts } from './facts'
import type { SignDetailController } from './SignDetailController'
import styles from './TextSummary.module.css'
import { TextTitle } from './TextTitle'

/** What most people want to know of a text; the rest is a tap away. */
export function TextSummary({ text, detail }: { text: SignDetailController; detail: DetailSignModel }) {
  const size = useLayout() === 'phone' ? 'page' : 'card'
  const shown = text.shownWith(detail)
  const { type } = shown
  return (
    <>
      {[0, 1, 2].includes(type) && (
        <PromulgationNotice opinion={detail.opinionPromulgate} person={detail.opinionPromulgateUser} />
      )}
      <section className={styles.card}>
        <ViewDetailButton label="view_more" onView={() => showAllFacts(text)}>
          <TextTitle text={text} shown={shown} showsUrgency={type !== 2} />
          <FactList facts={mainFacts(shown, size)} areShort />
        </ViewDetailButton>
      </section>
    </>
  )
}
