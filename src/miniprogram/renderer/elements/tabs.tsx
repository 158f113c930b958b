import { Tabs } from '@base-ui/react/tabs'
import { createContext, useContext, useEffect } from 'react'
import { useControllerState } from '../../../state/hooks'
import { bringToMiddle } from '../../../ui_kit/tabs/bringToMiddle'
import type { MiniAppElementHolder } from '../../host/MiniAppElementStore'
import { MiniAppTabController, tabControllerFor } from '../../protocol/tabControllers'
import { colour } from '../../values/colours'
import { duration } from '../../values/durations'
import { insets, paddingOf, radius } from '../../values/lengths'
import { flag, number, or, required, text, Unreadable, whole } from '../../values/readers'
import { scrollPhysics } from '../../values/scrolling'
import { boxDecoration, decorationStyle, textStyleOrPlain } from '../../values/styles'
import { Box } from '../Box'
import { Cell } from '../Cell'
import { Unbuildable } from '../ElementView'
import { child, children, needed, part } from '../elementReaders'
import { type Drawn, type ElementReader, kind } from '../kinds'
import { Pager } from '../Pager'
import { keepsTaps } from '../taps'
import { useLinked } from '../useLinked'
import styles from './tabs.module.css'

/** The controller of all tabs below a "default_tab_controller". */
const DefaultTabs = createContext<MiniAppTabController | null>(null)

/**
 * Returns the controller that the script has linked to this element, or else the one around it. If there is none, the
 * tabs can't be shown.
 */
function useTabs(element: MiniAppElementHolder) {
  const around = useContext(DefaultTabs)
  const { controllers } = element.store.host
  return useLinked(controllers.tabs, element, () => tabControllerFor(controllers, element.hashCode)) ?? around
}

interface WithTabs {
  tabs: MiniAppTabController
}

/** Refuses tabs without pages. Without a `hashCode` they are refused, too, because the script couldn't find them. */
const pages: ElementReader<ReturnType<typeof children>> = (attributes, key, element) => {
  if (element.hashCode === null || !element.state.children)
    throw new Unreadable('Tabs need a number and pages')
  return children(attributes, key, element)
}

const controllerTable = {
  length: required(whole),
  initialIndex: or(whole, 0),
  animationDuration: or(duration, 300),
  child: needed(child),
}

function DefaultTabController({ child, element, ...settings }: Drawn<typeof controllerTable>) {
  const { length, initialIndex, animationDuration } = settings
  const tabs = element.keep(MiniAppTabController, () => new MiniAppTabController(settings))
  useEffect(
    () => tabs.settingsChanged({ length, initialIndex, animationDuration }),
    [tabs, length, initialIndex, animationDuration],
  )
  return (
    <DefaultTabs value={tabs}>
      <Box passesTaps>{child}</Box>
    </DefaultTabs>
  )
}

const tabBarTable = {
  isScrollable: or(flag, false),
  padding: insets,
  indicatorColor: colour,
  automaticIndicatorColorAdjustment: or(flag, true),
  indicatorWeight: or(number, 2),
  indicatorPadding: insets,
  indicator: boxDecoration,
  dividerColor: colour,
  labelColor: colour,
  labelStyle: textStyleOrPlain,
  labelPadding: insets,
  unselectedLabelColor: colour,
  unselectedLabelStyle: textStyleOrPlain,
  dragStartBehavior: text,
  enableFeedback: flag,
  physics: scrollPhysics,
  splashBorderRadius: radius,
  children: pages,
}

function TabBar(bar: Drawn<typeof tabBarTable>) {
  const tabs = useTabs(bar.element)
  return tabs ? <TabsOf {...bar} tabs={tabs} /> : <Unbuildable />
}

function TabsOf({ tabs, children, element, ...bar }: Drawn<typeof tabBarTable> & WithTabs) {
  const { index } = useControllerState(tabs)
  const look = (isShown: boolean) =>
    isShown
      ? { ...bar.labelStyle, color: bar.labelColor ?? bar.labelStyle.color }
      : { ...bar.unselectedLabelStyle, color: bar.unselectedLabelColor ?? bar.unselectedLabelStyle.color }
  return (
    <Box width={Number.POSITIVE_INFINITY} style={{ padding: paddingOf(bar.padding) }} {...keepsTaps}>
      <Tabs.Root
        render={<Cell x="loose" y="loose" />}
        value={index}
        onValueChange={(value) => tabs.tabSelected(value)}
      >
        <Tabs.List
          className={styles.bar}
          data-scrolls={bar.isScrollable ? 'x' : undefined}
          style={{ borderColor: bar.dividerColor }}
        >
          {children.map((tab, place) => (
            <Tabs.Tab
              // biome-ignore lint/suspicious/noArrayIndexKey: a tab is known by its place
              key={place}
              ref={place === index ? bringToMiddle : undefined}
              value={place}
              className={styles.tab}
              style={{
                ...look(place === index),
                padding: paddingOf(bar.labelPadding),
                borderRadius: bar.splashBorderRadius,
              }}
              onClick={() => element.sendEvent('onTap', { index: place })}
            >
              {tab}
            </Tabs.Tab>
          ))}
          <Tabs.Indicator className={styles.indicator} style={{ padding: paddingOf(bar.indicatorPadding) }}>
            <i
              style={
                bar.indicator
                  ? { ...decorationStyle(bar.indicator), height: '100%' }
                  : { height: bar.indicatorWeight, background: bar.indicatorColor }
              }
            />
          </Tabs.Indicator>
        </Tabs.List>
      </Tabs.Root>
    </Box>
  )
}

const tabTable = { text, icon: part, iconMargin: or(insets, [0, 0, 10, 0] as const), height: number, child }

const Tab = ({ text, icon, iconMargin, height, child }: Drawn<typeof tabTable>) => (
  <Box
    height={height ?? (icon && (text ?? child) ? 72 : 46)}
    className={styles.label}
    inside={{ x: 'loose', y: 'loose' }}
  >
    {icon && <div style={{ padding: paddingOf(iconMargin) }}>{icon}</div>}
    {text ?? child}
  </Box>
)

const tabBarViewTable = {
  physics: scrollPhysics,
  viewportFraction: or(number, 1),
  dragStartBehavior: text,
  clipBehavior: text,
  children: pages,
}

function TabBarView(view: Drawn<typeof tabBarViewTable>) {
  const tabs = useTabs(view.element)
  return tabs ? <PagesOf {...view} tabs={tabs} /> : <Unbuildable />
}

function PagesOf({ tabs, physics, viewportFraction, children }: Drawn<typeof tabBarViewTable> & WithTabs) {
  const { index, duration } = useControllerState(tabs)
  return (
    <Box
      width={Number.POSITIVE_INFINITY}
      height={Number.POSITIVE_INFINITY}
      inside={{ x: 'tight', y: 'tight' }}
    >
      <Pager
        index={index}
        duration={duration}
        part={viewportFraction}
        isFixed={physics === 'NeverScrollableScrollPhysics'}
        onTurned={(page) => tabs.tabSelected(page)}
      >
        {children}
      </Pager>
    </Box>
  )
}

export const tabElements = {
  default_tab_controller: kind(controllerTable, DefaultTabController),
  tab_bar: kind(tabBarTable, TabBar),
  tab: kind(tabTable, Tab, { needsAttributes: true }),
  tab_bar_view: kind(tabBarViewTable, TabBarView, { needsAttributes: true }),
}
