import { CircleAlert } from 'lucide-react'
import { Component, type ComponentType, type ReactNode, useSyncExternalStore } from 'react'
import type { ElementState, MiniAppElementHolder } from '../host/MiniAppElementStore'
import { Box } from './Box'
import styles from './ElementView.module.css'
import { kindOf } from './kinds'
import { readElement } from './readElement'

/**
 * Draws an element, and draws it anew when its description changes. One that can't be drawn leaves a small mark; all
 * others stay.
 */
export function ElementView({ element }: { element: MiniAppElementHolder }) {
  const state = useSyncExternalStore(element.subscribe, () => element.state)
  if (typeof state.node.name !== 'string') return <EmptyContainer />
  const read = readElement(element, state)
  if (!read) return kindOf(state) ? <Unbuildable /> : <div />
  const Kind = read.kind.Component as ComponentType<{ element: MiniAppElementHolder }>
  return (
    <ElementGuard state={state}>
      <Kind {...read.values} element={element} />
    </ElementGuard>
  )
}

/** It takes the room that it may; an unknown element takes none. */
export const EmptyContainer = () => (
  <Box passesTaps width={Number.POSITIVE_INFINITY} height={Number.POSITIVE_INFINITY} />
)

/** In place of an element that can't be drawn. */
export const Unbuildable = () => (
  <span className={styles.unbuildable}>
    <CircleAlert size={16} aria-hidden />
  </span>
)

/** The next description gets another try. */
class ElementGuard extends Component<GuardProps, { hasFailed: boolean; shown?: ElementState }> {
  override state = { hasFailed: false }

  static getDerivedStateFromError = () => ({ hasFailed: true })

  static getDerivedStateFromProps = ({ state }: GuardProps, { shown }: { shown?: ElementState }) =>
    state === shown ? null : { hasFailed: false, shown: state }

  override render() {
    return this.state.hasFailed ? <Unbuildable /> : this.props.children
  }
}

interface GuardProps {
  state: ElementState
  children: ReactNode
}
