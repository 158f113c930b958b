import type { ReactNode } from 'react'
import { useController, useControllerState } from '../../../state/hooks'
import { CollapsibleSection } from '../../../ui_kit/sections/CollapsibleSection'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { type LoadPage, listByTen } from './listByTen'

/** A list that is asked for, fails and is asked for again by itself. Its title tells how long it is. */
export function InfoSection<Row>({ title, load, children }: InfoSectionProps<Row>) {
  const t = useTexts()
  const list = useController(
    () => listByTen(load),
    (list) => list.load(),
  )
  const { status, total } = useControllerState(list)
  const isOnItsWay = status === 'initial' || status === 'loading'
  const count = isOnItsWay ? '' : ` (${status === 'failed' ? '–' : total})`
  return (
    <CollapsibleSection title={`${t(title)}${count}`} list={list}>
      {children}
    </CollapsibleSection>
  )
}

interface InfoSectionProps<Row> {
  title: TextKey
  load: LoadPage<Row>
  children(row: Row, index: number): ReactNode
}
