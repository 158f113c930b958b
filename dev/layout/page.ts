import '../../src/ui_kit/look/look.css'
import '../../src/ui_kit/look/base.css'
import { createElement } from 'react'
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { MiniAppHost } from '../../src/miniprogram/host/MiniAppHost'
import type { MiniAppStage } from '../../src/miniprogram/protocol/MiniAppStage'
import { ElementView } from '../../src/miniprogram/renderer/ElementView'
import { registerElements } from '../../src/miniprogram/renderer/elements'
import type { Place, Places } from './model'
import type { Attributes, Tree } from './Tree'

declare global {
  interface Window {
    /** Draws pages, and returns where their visible elements are. */
    drawPages?: typeof drawPages
  }
}

registerElements()
window.drawPages = drawPages

async function drawPages(json: string, size: { width: number; height: number }): Promise<Places[]> {
  const pages: Tree[] = JSON.parse(json)
  const stage: MiniAppStage = {
    isInFront: true,
    viewport: size,
    open: () => null,
    show: async () => undefined,
    leave() {},
  }
  const { elementStore } = new MiniAppHost(stage)
  const place = document.body.appendChild(document.createElement('div'))
  const root = createRoot(place)
  const style = {
    ...size,
    position: 'relative',
    display: 'grid',
    gridTemplate: 'minmax(0, 1fr) / minmax(0, 1fr)',
  } as const
  flushSync(() =>
    root.render(
      pages.map((page, key) =>
        createElement(
          'div',
          { key, style },
          createElement(ElementView, { element: elementStore.decode(withTabs(page)) }),
        ),
      ),
    ),
  )
  // Wait until nothing has moved for four rounds: pictures load late, and lists inside lists move several times.
  let found = ''
  for (let still = 0; still < 4; ) {
    await new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done)))
    const present = JSON.stringify([...place.children].map(placesIn))
    still =
      present === found && [...place.querySelectorAll('img')].every((image) => image.complete) ? still + 1 : 0
    found = present
  }
  root.unmount()
  place.remove()
  return JSON.parse(found)
}

/** Finds the elements by their colour, which contains the id. Pictures have the id as their alternative text. */
function placesIn(page: Element): Places {
  const places: Record<number, Place> = {}
  const { left, top } = page.getBoundingClientRect()
  for (const element of page.querySelectorAll('*')) {
    const [, high, low] = /^rgb\((\d+), (\d+), 1\)$/.exec(getComputedStyle(element).backgroundColor) ?? []
    const id = element instanceof HTMLImageElement ? Number(element.alt) : Number(high) * 256 + Number(low)
    const { x, y, width, height } = element.getBoundingClientRect()
    if (id > 0) places[id] = { x: x - left, y: y - top, width, height }
  }
  return places
}

// ---- the page as a script would describe it ----

let number = 0

const withTabs = (page: Tree) => ({
  name: 'default_tab_controller',
  hashCode: ++number,
  attributes: { length: 3, animationDuration: 'null' },
  children: [described(page)],
})

function described({ name, attributes, children, id = 0 }: Tree, height = 0): object {
  const colour = 0xff000001 + (id << 8)
  const inside = children.map((child) => ({ slot: child.slot, node: described(child, attributes.height) }))
  return {
    name,
    hashCode: ++number,
    // A "sliver_persistent_header" takes its height from the `constraints` of its child.
    constraints: { w: 0, h: height },
    attributes: {
      dragStartBehavior: 'DragStartBehavior.start',
      reverse: false,
      ...attributes,
      ...needed[name]?.(`${colour}`, attributes),
      ...Object.fromEntries(inside.flatMap(({ slot, node }) => (slot ? [[slot, node]] : []))),
    },
    children:
      name === 'rich_text' ? [letters(attributes)] : inside.flatMap(({ slot, node }) => (slot ? [] : node)),
  }
}

/** Values that the renderer needs, but that don't change the layout. */
const needed: Readonly<Record<string, (colour: string, attributes: Attributes) => object>> = {
  colored_box: (color) => ({ color }),
  decorated_box: (color) => ({ color, decoration: {} }),
  list_tile: (tileColor) => ({ tileColor }),
  expansion_tile: (backgroundColor) => ({ backgroundColor, initiallyExpanded: true }),
  floating_action_button: (backgroundColor) => ({ backgroundColor }),
  bottom_app_bar: (color) => ({ color }),
  text_field: (fillColor) => ({
    maxLines: 1,
    textCapitalization: 'TextCapitalization.none',
    decoration: { enabled: true, filled: true, fillColor },
  }),
  button_style_button: (backgroundColor, { padding, constraints: { minWidth, minHeight } = {} }) => ({
    widgetName: '_ElevatedButtonPlatformView',
    enabled: true,
    style: {
      type: 'ElevatedButton',
      backgroundColor,
      padding,
      minimumSize: `Size(${minWidth}, ${minHeight})`,
    },
  }),
  image: (colour, size) => ({
    width: undefined,
    height: undefined,
    type: 'MemoryImage',
    base64: pictureOf(size),
    semanticLabel: `${(Number(colour) >> 8) & 0xffff}`,
    fit: 'BoxFit.cover',
    repeat: 'ImageRepeat.noRepeat',
    filterQuality: 'FilterQuality.low',
  }),
  rich_text: () => ({
    overflow: 'TextOverflow.clip',
    textWidthBasis: 'TextWidthBasis.parent',
    textHeightBehavior: {},
  }),
  wrap: () => ({
    direction: 'Axis.horizontal',
    alignment: 'WrapAlignment.start',
    crossAxisAlignment: 'WrapCrossAlignment.start',
    verticalDirection: 'VerticalDirection.down',
    clipBehavior: 'Clip.none',
  }),
  custom_scroll_view: () => ({ scrollDirection: 'Axis.vertical' }),
  grid_view: cells,
  sliver_grid: cells,
  mp_scaffold: () => ({
    appBarHeight: 'Size(Infinity, 56)',
    floatingActionButtonLocation: 'FloatingActionButtonLocation.endFloat',
    drawerDragStartBehavior: 'DragStartBehavior.start',
  }),
}

function cells(_: string, { gridDelegate }: Attributes) {
  return {
    delegate: {},
    gridDelegate: { type: 'SliverGridDelegateWithFixedCrossAxisCount', ...gridDelegate },
  }
}

/** All letters have the same width, so that the model can break lines, too. */
const letters = ({ text }: Attributes) => ({
  name: 'text_span',
  attributes: {
    text,
    style: { fontFamily: 'monospace', fontSize: 11, height: 16 / 11, color: '4278190080' },
  },
})

function pictureOf({ width = 0, height = 0 }: Attributes) {
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  return canvas.toDataURL().split(',')[1]
}
