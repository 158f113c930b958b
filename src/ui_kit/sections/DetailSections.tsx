import type { LucideIcon } from 'lucide-react'
import { Fragment, type ReactElement, type ReactNode, useEffect, useEffectEvent } from 'react'
import { useControllerState } from '../../state/hooks'
import type { Loaded } from '../../state/Loaded'
import type { PagedList } from '../../state/PagedList'
import type { Followed } from '../../state/StateController'
import { LoadedView } from '../lists/LoadedView'
import { PagedListView } from '../lists/PagedListView'
import { PagedRows } from '../lists/PagedRows'
import { type Retried, useFailedLoad } from '../lists/useFailedLoad'
import { navigation } from '../navigator/NavigationService'
import { SheetOrDialog } from '../sheets/SheetOrDialog'
import type { TextKey } from '../texts/keys'
import { translate, useTexts } from '../texts/LanguageController'
import styles from './DetailSections.module.css'
import { ExpandableSection } from './ExpandableSection'

/**
 * The sections of a detail, described in a table. Each section loads by itself, unless its content was requested
 * before. A closed section whose count is known loads only when people open it.
 *
 *   <DetailSections
 *     sections={[
 *       section({ title: 'file_attach', icon: Paperclip, loaded: files, count: countFiles, draw: (files) => … }),
 *       listSection({ title: 'progress_task', list: reports, isShort: true, draw: (report) => <ReportCard … /> }),
 *     ]}
 *   />
 */
export const DetailSections = ({ sections }: { sections: readonly DetailSection[] }) => (
  <div className={styles.sections}>
    {sections.map(({ when = true, element }, place) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a table has the same sections each time
      <Fragment key={place}>{when && element}</Fragment>
    ))}
  </div>
)

/** A section for one value from a service. An empty section is hidden, unless `staysEmpty` is set. */
export const section = <Value,>({ when, ...parts }: LoadedSectionProps<Value>): DetailSection => ({
  when,
  element: <LoadedSection {...parts} />,
})

export const listSection = <Row,>({ when, ...parts }: ListSectionProps<Row>): DetailSection => ({
  when,
  element: <ListSection {...parts} />,
})

export interface DetailSection {
  readonly when?: boolean
  readonly element: ReactElement
}

export interface SectionProps {
  readonly title: TextKey
  readonly icon?: LucideIcon
  /** True by default. */
  readonly when?: boolean
  /** Whether the section is closed at first. */
  readonly isClosed?: boolean
}

interface LoadedSectionProps<Value> extends SectionProps {
  readonly loaded: Loaded<Value>
  /**
   * Shown after the title. Pass a number if another service tells it, or else a function that counts the loaded
   * entries.
   */
  readonly count: number | ((value: Value) => number)
  readonly staysEmpty?: boolean
  draw(value: Value): ReactNode
}

function LoadedSection<Value>({ loaded, count, staysEmpty, draw, ...looks }: LoadedSectionProps<Value>) {
  const { value } = useControllerState(loaded)
  const isKnown = typeof count === 'number'
  const total = isKnown ? count : value === null ? undefined : count(value)
  if (total === 0 && !staysEmpty) return null
  return (
    <SectionFrame {...looks} source={loaded} count={total} isCountKnown={isKnown} isEmpty={total === 0}>
      <LoadedView loaded={loaded}>{draw}</LoadedView>
    </SectionFrame>
  )
}

interface ListSectionProps<Row> extends SectionProps {
  readonly list: PagedList<Row>
  /** The number of rows, if another service tells it before the list is loaded. */
  readonly count?: number
  /**
   * Shows only two rows, and "view_more" opens a list of all rows. By default, "view_more" adds the next page of rows.
   */
  readonly isShort?: boolean
  /**
   * Draws a row. If the row is in the list that "view_more" has opened, `closeAll` closes that list. Call it before the
   * row opens a form.
   */
  draw(row: Row, index: number, closeAll?: () => void): ReactNode
}

function ListSection<Row>({ list, count, isShort, draw, ...looks }: ListSectionProps<Row>) {
  const { status, rows, total } = useControllerState(list)
  const hasCome = status === 'ready' || rows.length > 0
  const shownCount = hasCome ? total : (count ?? (status === 'failed' ? '–' : undefined))
  return (
    <SectionFrame
      {...looks}
      source={list}
      count={shownCount}
      isCountKnown={count !== undefined}
      isEmpty={shownCount === 0}
    >
      <PagedRows list={list} onViewAll={isShort ? () => showAll(looks.title, list, draw) : undefined}>
        {(row, index) => draw(row, index)}
      </PagedRows>
    </SectionFrame>
  )
}

const showAll = <Row,>(title: TextKey, list: PagedList<Row>, draw: ListSectionProps<Row>['draw']) =>
  navigation.show((close) => (
    <SheetOrDialog title={translate(title)} tabletWidth="60%">
      <div className={styles.all}>
        <PagedListView list={list}>{(row, index) => draw(row, index, close)}</PagedListView>
      </div>
    </SheetOrDialog>
  ))

function SectionFrame({ title, isClosed = false, source, isCountKnown, ...content }: SectionFrameProps) {
  const t = useTexts()
  const ask = useEffectEvent(() => void source.show())
  const isAskedLater = isClosed && isCountKnown
  // Repeats a failed load even while the section is closed.
  useFailedLoad(source, false)
  useEffect(() => {
    if (!isAskedLater) ask()
  }, [isAskedLater])
  return (
    <section>
      <ExpandableSection
        {...content}
        title={t(title)}
        initiallyExpanded={!isClosed}
        onExpanded={() => void source.show()}
      />
    </section>
  )
}

interface SectionFrameProps extends Omit<SectionProps, 'when'> {
  source: Retried & Followed<object> & { show(): unknown }
  count: number | string | undefined
  isCountKnown: boolean
  isEmpty: boolean
  children: ReactNode
}
