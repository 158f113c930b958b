import { Check, RefreshCw } from 'lucide-react'
import { type ReactNode, type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useTexts } from '../texts/LanguageController'
import styles from './PullToRefresh.module.css'
import { followPull } from './pull'

/** A scrolling area that reloads when people pull it down at its top. It fills the height that it is given. */
export const PullToRefresh = ({ ref, onRefresh, children }: PullToRefreshProps) => (
  <div ref={ref} className={styles.scroller}>
    {onRefresh && <PullSign onRefresh={onRefresh} />}
    {children}
  </div>
)

interface PullToRefreshProps {
  ref?: RefObject<HTMLDivElement | null>
  /** Reloads the content, and returns true if that has worked. If `onRefresh` is undefined, the area only scrolls. */
  onRefresh: Refresh | undefined
  children: ReactNode
}

type Refresh = () => Promise<boolean | undefined>

/**
 * The sign that people see while they pull. In an element that scrolls already, use `PullSign` alone, as the first
 * child. `children` can draw another sign.
 */
export function PullSign({ onRefresh, farEnough = 80, children = roundSign }: PullSignProps) {
  const t = useTexts()
  const sign = useRef<HTMLDivElement>(null)
  const [stage, setStage] = useState<PullStage>('resting')

  const pull = useEffectEvent((distance: number) => {
    if (stage === 'refreshing') return
    setStage(distance < farEnough ? 'pulled' : 'pulledFar')
    sign.current?.style.setProperty('--pulled', `${Math.min(distance, farEnough * 1.25)}`)
  })
  const release = useEffectEvent((distance: number) => {
    if (stage === 'refreshing') return
    if (distance < farEnough) return setStage('resting')
    setStage('refreshing')
    onRefresh().then(
      (isDone) => setStage(isDone ? 'done' : 'resting'),
      (error) => {
        setStage('resting')
        throw error
      },
    )
  })
  useEffect(() => {
    const scroller = sign.current?.parentElement
    return scroller ? followPull(scroller, pull, release) : undefined
  }, [])

  return (
    <div
      ref={sign}
      className={styles.sign}
      data-stage={stage === 'pulledFar' ? 'pulled' : stage}
      role="status"
      aria-label={stage === 'refreshing' ? t('loading') : undefined}
    >
      {children(stage)}
    </div>
  )
}

export type PullStage = 'resting' | 'pulled' | 'pulledFar' | 'refreshing' | 'done'

interface PullSignProps {
  onRefresh: Refresh
  /** How far people have to pull, in pixels. */
  farEnough?: number
  children?(stage: PullStage): ReactNode
}

const roundSign = (stage: PullStage) => (
  <span className={styles.round}>{stage === 'done' ? <Check size={20} /> : <RefreshCw size={20} />}</span>
)
