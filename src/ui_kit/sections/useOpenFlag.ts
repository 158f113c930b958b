import { isValidElement, type ReactElement, type ReactNode, useState } from 'react'
import { equal } from '../../models/equality'

/**
 * Whether a section is open. Closed by hand it stays closed however often its page is drawn anew, until there is
 * something else in it.
 */
export function useOpenFlag(isOpenAtFirst: boolean, content: ReactNode) {
  const [{ isOpen, closedOver }, setFlag] = useState<OpenFlag>({ isOpen: isOpenAtFirst })
  if (isOpenAtFirst && closedOver && !showsSame(closedOver.content, content)) setFlag({ isOpen: true })
  const toggle = (next: boolean) =>
    setFlag(next ? { isOpen: true } : { isOpen: false, closedOver: { content } })
  return [isOpen, toggle] as const
}

interface OpenFlag {
  readonly isOpen: boolean
  /** What stood in it when the person closed it. */
  readonly closedOver?: { readonly content: ReactNode }
}

/** What happens on a tap doesn't count: most pages make such functions anew each time. */
export function showsSame(a: unknown, b: unknown): boolean {
  if (typeof a === 'function' && typeof b === 'function') return true
  if (Array.isArray(a) && Array.isArray(b)) {
    return a.length === b.length && a.every((part, index) => showsSame(part, b[index]))
  }
  if (!isValidElement(a) || !isValidElement(b)) return equal(a, b)
  return a.type === b.type && a.key === b.key && haveSameProps(a, b)
}

function haveSameProps(a: ReactElement, b: ReactElement) {
  const [props, others] = [a.props, b.props] as Record<string, unknown>[]
  const names = new Set([...Object.keys(props ?? {}), ...Object.keys(others ?? {})])
  return [...names].every((name) => showsSame(props?.[name], others?.[name]))
}
