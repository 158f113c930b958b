import { CircleAlert } from 'lucide-react'
import { Component, type ComponentType, type ReactNode, useSyncExternalStore } from 'react'
import type { ElementState, MiniAppElementHolder } from '../host/MiniAppElementStore'
import { Box } from './Box'
import styles from './ElementView.module.css'
import { kindOf } from './kinds'
import { readElement } from './readElement'

/**
 * Draws an element, and draws it again when its description changes. An element that can't be drawn is replaced by a
 * small mark, and all others stay.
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

/** Takes all the room, for example for an element without a name. An element with an unknown name takes none. */
export const EmptyContainer = () => (
  <Box passesTaps width={Number.POSITIVE_INFINITY} height={Number.POSITIVE_INFINITY} />
)

/** Replaces an element that can't be drawn. */
export const Unbuildable = () => (
  <span className={styles.unbuildable}>
    <CircleAlert size={16} aria-hidden />
  </span>
)

/** Shows the mark if drawing fails, and tries again with the next description. */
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
