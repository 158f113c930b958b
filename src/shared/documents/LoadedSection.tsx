import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { useControllerState } from '../../state/hooks'
import type { Loaded } from '../../state/Loaded'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import { ExpandableSection } from '../../ui_kit/sections/ExpandableSection'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './LoadedSection.module.css'

/**
 * A part of an open document or text that comes by itself. Its title counts what has come; with nothing in it the
 * section is left out.
 *
 *   <LoadedSection icon={Paperclip} title={t('file_attach')} contentKey={id} loaded={files} countOf={countFiles}>
 *     {(files) => <FirstFiles files={files} … />}
 *   </LoadedSection>
 */
export function LoadedSection<Value, Query>(section: LoadedSectionProps<Value, Query>) {
  const { icon, title, contentKey, loaded, countOf, staysEmpty = false, children } = section
  const t = useTexts()
  const { value } = useControllerState(loaded)
  const count = value === null ? undefined : countOf(value)
  if (count === 0 && !staysEmpty) return null
  return (
    <section className={styles.section}>
      <ExpandableSection icon={icon} title={title} count={count} contentKey={contentKey}>
        {count === 0 ? (
          <p className={styles.empty}>{t('no_data')}</p>
        ) : (
          <LoadedView loaded={loaded}>{children}</LoadedView>
        )}
      </ExpandableSection>
    </section>
  )
}

interface LoadedSectionProps<Value, Query> {
  icon: LucideIcon
  title: string
  /** Of the document or text: another one opens the section again. */
  contentKey: number
  loaded: Loaded<Value, Query>
  countOf(value: Value): number
  /** It says so where others are left out. */
  staysEmpty?: boolean
  children(value: Value): ReactNode
}
