import { ArrowDown, ArrowUp, Check, CircleX, RefreshCw, RotateCw } from 'lucide-react'
import {
  type CSSProperties,
  createContext,
  Fragment,
  type ReactNode,
  useContext,
  useEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react'
import { vibrate } from '../../../platform/vibrate'
import { DotsLoadingIndicator } from '../../../ui_kit/busy/DotsLoadingIndicator'
import { PullForMore } from '../../../ui_kit/lists/PullForMore'
import { PullSign, type PullStage } from '../../../ui_kit/lists/PullToRefresh'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { MiniAppElementHolder } from '../../host/MiniAppElementStore'
import { duration } from '../../values/durations'
import { flag, isMap, number, oneOf, or, required, text, Unreadable } from '../../values/readers'
import { textStyle } from '../../values/styles'
import { RoomContext } from '../Box'
import { Unbuildable } from '../ElementView'
import { child, needed, part } from '../elementReaders'
import { type Drawn, type ElementReader, type ElementTable, type ElementValues, kind } from '../kinds'
import { readElement } from '../readElement'
import { ScrollEnds } from '../ScrollBox'
import { useMethods } from '../useMethods'
import styles from './refreshing.module.css'

// ---- headers and footers, above and below the rows ----

/** The values that headers and footers share. */
const signTable = {
  textStyle: required(textStyle),
  height: or(number, 60),
  completeDuration: or(duration, 600),
  idleText: text,
  failedText: text,
  idleIcon: part,
  failedIcon: part,
  iconPos: or(
    oneOf('IconPosition.bottom', 'IconPosition.right', 'IconPosition.top', 'IconPosition.left'),
    'IconPosition.bottom',
  ),
  spacing: or(number, 15),
}

const headerTable = {
  ...signTable,
  releaseText: text,
  refreshingText: text,
  completeText: text,
  completeIcon: part,
  releaseIcon: part,
  refreshingIcon: part,
}

const footerTable = {
  ...signTable,
  loadStyle: oneOf('LoadStyle.ShowAlways', 'LoadStyle.HideAlways', 'LoadStyle.ShowWhenLoading'),
  loadingText: text,
  noDataText: text,
  noMoreIcon: part,
  loadingIcon: part,
}

/** Reads an element that only a refresher draws. Null if it can't be read. */
const sign =
  <Table extends ElementTable>(_table: Table): ElementReader<ElementValues<Table> | null | undefined> =>
  (attributes, key, element) => {
    const json = attributes?.[key]
    if (!isMap(json)) return undefined
    return readElement(element.store.partOf(element, json))?.values as ElementValues<Table> | null
  }

const directions = {
  'IconPosition.bottom': 'column-reverse',
  'IconPosition.right': 'row-reverse',
  'IconPosition.top': 'column',
  'IconPosition.left': 'row',
} as const

const Sign = ({ look, icon, text, className }: SignProps) => (
  <div
    className={className}
    style={
      {
        ...look.textStyle,
        flexDirection: directions[look.iconPos],
        gap: look.spacing,
        minHeight: look.height,
        '--shown-for': `${look.completeDuration}ms`,
      } as CSSProperties
    }
  >
    <div>
      <RoomContext value={{ x: 'loose', y: 'open' }}>{icon}</RoomContext>
    </div>
    {text && <span>{text}</span>}
  </div>
)

interface SignProps {
  look: ElementValues<typeof signTable>
  icon: ReactNode
  text: string | undefined
  className: string | undefined
}

function Header({ header, stage, hasFailed }: HeaderProps) {
  const shows = {
    resting: [header.idleText, header.idleIcon ?? <ArrowDown aria-hidden />],
    pulled: [header.idleText, header.idleIcon ?? <ArrowDown aria-hidden />],
    pulledFar: [header.releaseText, header.releaseIcon ?? <RefreshCw aria-hidden />],
    refreshing: [header.refreshingText, header.refreshingIcon ?? <DotsLoadingIndicator />],
    done: [header.completeText, header.completeIcon ?? <Check aria-hidden />],
    failed: [header.failedText, header.failedIcon ?? <CircleX aria-hidden />],
  } as const
  const [text, icon] = shows[stage === 'done' && hasFailed ? 'failed' : stage]
  return <Sign look={header} text={text} icon={icon} className={styles.header} />
}

interface HeaderProps {
  header: ElementValues<typeof headerTable>
  stage: PullStage
  hasFailed: boolean
}

type LoadStage = 'idle' | 'loading' | 'failed' | 'noData'

function Footer({ footer, stage }: { footer: ElementValues<typeof footerTable>; stage: LoadStage }) {
  const shows = {
    idle: [footer.idleText, footer.idleIcon ?? <ArrowDown aria-hidden />],
    loading: [footer.loadingText, footer.loadingIcon ?? <DotsLoadingIndicator />],
    failed: [footer.failedText, footer.failedIcon ?? <CircleX aria-hidden />],
    noData: [footer.noDataText, footer.noMoreIcon],
  } as const
  const [text, icon] = shows[stage]
  const isHidden =
    footer.loadStyle === 'LoadStyle.HideAlways' ||
    (footer.loadStyle === 'LoadStyle.ShowWhenLoading' && stage !== 'loading')
  return !isHidden && <Sign look={footer} text={text} icon={icon} className={styles.footer} />
}

function PlainFooter({ stage }: { stage: LoadStage }) {
  const t = useTexts()
  const shows = {
    idle: <ArrowUp aria-label={t('view_more')} />,
    loading: <DotsLoadingIndicator />,
    failed: (
      <>
        <RotateCw aria-hidden /> {t('retry')}
      </>
    ),
    noData: null,
  }
  return <div className={styles.footer}>{shows[stage]}</div>
}

// ---- settings for the refreshers inside ----

const configurationTable = {
  dragSpeedRatio: or(number, 1),
  headerTriggerDistance: or(number, 80),
  footerTriggerDistance: or(number, 15),
  enableLoadingWhenNoData: or(flag, false),
  enableLoadingWhenFailed: or(flag, true),
  hideFooterWhenNotFull: or(flag, false),
  enableRefreshVibrate: or(flag, false),
  enableLoadMoreVibrate: or(flag, false),
  /** The header for refreshers that have none of their own. */
  headerBuilder: sign(headerTable),
  child: needed(child),
}

type Configuration = Partial<Omit<ElementValues<typeof configurationTable>, 'child'>>

const ConfigurationContext = createContext<Configuration>({})

const RefreshConfiguration = ({ child, element, ...settings }: Drawn<typeof configurationTable>) => (
  <ConfigurationContext value={settings}>{child}</ConfigurationContext>
)

// ---- the refresher ----

const onlyChild: ElementReader<ReactNode> = (attributes, key, element) => {
  if (element.state.children?.length !== 1) throw new Unreadable('There must be one child')
  return child(attributes, key, element)
}

const refresherTable = {
  enablePullDown: or(flag, true),
  enablePullUp: or(flag, false),
  header: sign(headerTable),
  footer: sign(footerTable),
  child: onlyChild,
}

function SmartRefresher({ element, footer, child, ...pulls }: Drawn<typeof refresherTable>) {
  const settings = useContext(ConfigurationContext)
  const { header = settings.headerBuilder } = pulls
  const { dragSpeedRatio = 1, headerTriggerDistance = 80, footerTriggerDistance = 15 } = settings
  const FooterRoom = settings.hideFooterWhenNotFull ? WhenFull : Fragment
  const endRefresh = useRef<(isDone: boolean) => void>(null)
  const [hasFailed, setFailed] = useState(false)
  const [load, setLoad] = useState<LoadStage>('idle')
  const completed = (hasFailed: boolean) => () => {
    setFailed(hasFailed)
    endRefresh.current?.(true)
  }
  const toIdle = () => endRefresh.current?.(false)
  useMethods(element, {
    refreshCompleted: completed(false),
    refreshFailed: completed(true),
    refreshToIdle: toIdle,
    loadComplete: () => setLoad('idle'),
    loadFailed: () => setLoad('failed'),
    loadNoData: () => setLoad('noData'),
    resetNoData: () => setLoad((stage) => (stage === 'noData' ? 'idle' : stage)),
  })
  // New content ends both refreshing and loading.
  const content = useSyncExternalStore(element.subscribe, () => contentOf(element))
  useEffect(() => {
    endRefresh.current?.(false)
    setLoad('idle')
  }, [content])

  const refresh = () =>
    new Promise<boolean>((resolve) => {
      endRefresh.current = resolve
      if (settings.enableRefreshVibrate) vibrate()
      element.sendEvent('onRefresh', { value: {} })
    })
  const loadMore = () => {
    const mayLoad = {
      idle: true,
      loading: false,
      failed: settings.enableLoadingWhenFailed ?? true,
      noData: settings.enableLoadingWhenNoData,
    }
    if (!mayLoad[load]) return
    setLoad('loading')
    if (settings.enableLoadMoreVibrate) vibrate()
    element.sendEvent('onLoading', { value: {} })
  }
  const pullSign =
    header === null
      ? () => <Unbuildable />
      : header && ((stage: PullStage) => <Header header={header} stage={stage} hasFailed={hasFailed} />)
  const ends = {
    start: pulls.enablePullDown && (
      <PullSign onRefresh={refresh} farEnough={headerTriggerDistance / dragSpeedRatio}>
        {pullSign}
      </PullSign>
    ),
    end: pulls.enablePullUp && (
      <FooterRoom>
        <PullForMore closeEnough={footerTriggerDistance} onMore={loadMore}>
          {footer === null ? (
            <Unbuildable />
          ) : footer ? (
            <Footer footer={footer} stage={load} />
          ) : (
            <PlainFooter stage={load} />
          )}
        </PullForMore>
      </FooterRoom>
    ),
  }
  return <ScrollEnds value={ends}>{child}</ScrollEnds>
}

/** Shows its children only if the rows above them fill the view. */
function WhenFull({ children }: { children: ReactNode }) {
  const end = useRef<HTMLDivElement>(null)
  const [isFull, setFull] = useState(false)
  useEffect(() => {
    const { current: rowsEnd } = end
    const scroller = rowsEnd?.parentElement
    if (!rowsEnd || !scroller) return
    const sizes = new ResizeObserver(() => {
      const { offsetTop } = rowsEnd
      // In a view that begins at its end, the rows grow upwards.
      setFull(offsetTop < 0 || offsetTop > scroller.clientHeight)
    })
    for (const part of [scroller, ...scroller.children]) sizes.observe(part)
    return () => sizes.disconnect()
  }, [])
  return (
    <>
      <div ref={end} />
      {isFull && children}
    </>
  )
}

/** The script's description of the rows. With each change by the script, this is a new object. */
const contentOf = ({ state: { children } }: MiniAppElementHolder) => children?.[0]?.state

/** Draws nothing, because the refresher itself draws its header and footer. */
const Described = () => null

export const refreshElements = {
  mp_smart_refresher: kind(refresherTable, SmartRefresher),
  mp_refresh_configuration: kind(configurationTable, RefreshConfiguration),
  mp_smart_refresher_classic_header: kind(headerTable, Described),
  mp_smart_refresher_classic_footer: kind(footerTable, Described),
}
