import { Fragment } from 'react'
import type { Pic } from '../../services/sign/Pic'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { PeopleLink } from '../contact/PeopleLink'

/** Shows who has a text now, or who has signed it. A tap on a name shows how to reach these people. */
export function Processors({ pic, state }: { pic: readonly Pic[]; state: number }) {
  const t = useTexts()
  const isSigned = state === 4
  return (
    <span>
      {!isSigned && <strong>{t('document_where')}: </strong>}
      <ProcessorNames pic={pic} />
      {isSigned && ` ${t('is_signed')}`}
    </span>
  )
}

export function ProcessorNames({ pic }: { pic: readonly Pic[] }) {
  const t = useTexts()
  return pic.map(({ typeProcess, nameProcess, ids }, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a person may be listed twice, and the order never changes
    <Fragment key={index}>
      {index > 0 && ', '}
      {typeProcess === 0 && `${t('comrade')} `}
      <PeopleLink name={nameProcess} people={{ type: typeProcess, ids }} />
    </Fragment>
  ))
}
