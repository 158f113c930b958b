// The small runtime of this mini-program. A page is a function that describes its content:
//
//   push(() => scaffold({ body: tappable(() => …, text('Xin chào', { size: 20 })) }))
//
// `update` calls the functions of all open pages again, and sends only what has changed. Functions in a description,
// such as `onTap`, are called when the person does something. All files share one scope, also those that are loaded
// later.

// ---- to and from the host ----

/** Every message of the host, word for word. */
const heard = []
const heardListeners = new Set()

/** Marks a number that the host expects as a decimal: `decimal(14)` is sent as 14.0. */
const decimal = (value) => (Number.isInteger(value) ? `#${value}.0#` : value)

const tell = (type, message) =>
  engineScope.onMessage(JSON.stringify({ type, message }).replace(/"#(-?\d+\.0)#"/g, '$1'))

const receivers = {
  window_info: (info) => {
    windowInfo = info
  },
  router: onRouter,
  platform_view: ({ hashCode, method, params }) => call(hashCode, method, params),
  gesture_detector: (gesture) => call(gesture.target, gesture.event, gesture),
  rich_text: ({ target, event }) => call(target, event),
  overlay: ({ target, event }) => call(target, event),
  scroll_view: (scroll) => call(scroll.target, scroll.event, scroll),
  text_editing_controller: ({ hashCode, params }) => {
    ownTexts[hashCode - 1_000_000].text = params.text
  },
  editable_text: ({ target, event, ...change }) => call(target, event, change),
}

let windowInfo

engineScope.postMessage = (text) => {
  heard.push(text)
  const { type, message } = JSON.parse(text)
  receivers[type]?.(message)
  for (const listener of heardListeners) listener({ type, message })
}

/** Waits for the next message of this type that `fits`, such as an answer. */
const answer = (type, fits = () => true) =>
  new Promise((resolve) => {
    const listener = (heard) => {
      if (heard.type !== type || !fits(heard.message)) return
      heardListeners.delete(listener)
      resolve(heard.message)
    }
    heardListeners.add(listener)
  })

/** Calls a channel of the application. */
const channel = (name, method, params) => {
  const seqId = `${Math.random()}`
  const result = answer('platform_channel', (message) => message.seqId === seqId)
  tell('platform_channel', {
    event: 'invokeMethod',
    method: name,
    beInvokeMethod: method,
    beInvokeParams: params,
    seqId,
  })
  return result.then((message) => message.result)
}

/**
 * Creates the text of a field. To connect them, pass it as `controller`: `const words = ownText()`, and then `{
 * controller: words }`. `words.text` is what the field contains, and `words.set` changes it.
 */
function ownText(text = '') {
  const hashCode = 1_000_000 + ownTexts.length
  const fields = new Set()
  const command = (method, params) => tell('text_editing_controller', { method, hashCode, params })
  const words = {
    text,
    set: (text) => command('setText', { text }),
    linkTo(textFieldHashCode) {
      if (!fields.has(textFieldHashCode)) command('addTextFieldListener', { textFieldHashCode })
      fields.add(textFieldHashCode)
    },
  }
  ownTexts.push(words)
  command('constructor', { text })
  return words
}

const ownTexts = []

// ---- pages ----

const pages = new Map()
let lastRoute = 1

function onRouter({ event, requestId, routeId }) {
  if (event === 'requestRouteInit') {
    tell('route', { event: 'responseRoute', requestId, routeId: 1 })
    loadFirstPage.then((page) => show(1, page))
  }
  if (event === 'disposeRoute') {
    const { onGone, tree } = pages.get(routeId) ?? {}
    pages.delete(routeId)
    onGone?.()
    if (tree) tell('element_gc', [...numbersIn(tree)])
  }
}

/** Opens a page. `name` tells the host how to show it: "/show_dialog/", for example, opens a dialog. */
function push(build, { name = '/page', params = {}, onGone } = {}) {
  const routeId = ++lastRoute
  tell('route', { event: 'didPush', routeId, name, params })
  show(routeId, build, onGone)
  return routeId
}

const topPage = () => Math.max(...pages.keys())

/**
 * Closes the top page, or the one with this id. Pass the id if people may have left the page meanwhile. Closing the
 * first page leaves the mini-program, if possible.
 */
function pop(routeId = topPage()) {
  if (routeId === 1) return tell('route', { event: 'didPop' })
  pages.delete(routeId)
  tell('route', { event: 'didPop', routeId })
}

function show(routeId, build, onGone) {
  const tree = numbered(build(), `${routeId}`)
  pages.set(routeId, { build, tree, onGone })
  tell('frame_data', { routeId, scaffold: tree, overlays: [] })
}

/** Describes all pages again, and sends the elements that have changed. */
function update() {
  const diffs = []
  for (const [routeId, page] of pages) {
    const tree = numbered(page.build(), `${routeId}`)
    findChanges(page.tree, tree, diffs)
    page.tree = tree
  }
  if (diffs.length > 0) tell('diff_data', { diffs })
}

// ---- elements ----

/** With a `key`, an element keeps its number when it moves within a list. */
const element = (name, { key, ...attributes } = {}, children = undefined) => ({
  name,
  key,
  attributes,
  children: children && [children].flat().filter(Boolean),
})

const isElement = (value) =>
  typeof value === 'object' && value !== null && 'name' in value && 'attributes' in value

const numbers = new Map()
const handlers = new Map()

const call = (number, name, given) => handlers.get(number)?.[name]?.(given, number)

/** The number of the first element that handles this event. */
const numberOf = (event) => [...handlers].find(([, heard]) => heard[event])?.[0]

/** Calls a method of an element. */
const callElement = (hashCode, method, params) =>
  tell('platform_view', { event: 'methodCall', hashCode, method, params })

/** Numbers the elements. At the same place, an element always gets the same number, so that the host recognises it. */
function numbered({ name, key, attributes, children, ...node }, path) {
  const place = `${path} ${name}`
  if (!numbers.has(place)) numbers.set(place, numbers.size + 1)
  const hashCode = numbers.get(place)
  const heardHere = {}
  handlers.set(hashCode, heardHere)
  const plain = (value, at) => {
    if (isElement(value)) return numbered(value, `${path}.${at}`)
    if (at === 'controller') return value.linkTo(hashCode)
    if (Array.isArray(value)) return value.map((item, index) => plain(item, `${at}.${index}`))
    if (typeof value !== 'function') return value
    heardHere[at] = value
    return hashCode
  }
  return {
    ...node,
    name,
    hashCode,
    attributes: Object.fromEntries(Object.entries(attributes).map(([at, value]) => [at, plain(value, at)])),
    children: children?.map((child, index) => numbered(child, `${path}/${child.key ?? index}`)),
  }
}

const partsOf = ({ attributes, children }) => [
  ...(children ?? []),
  ...Object.values(attributes).flatMap((value) => [value].flat().filter(isElement)),
]

const numbersIn = function* (node) {
  yield node.hashCode
  for (const part of partsOf(node)) yield* numbersIn(part)
}

/** Collects what has changed. A change replaces all attributes, or all children. */
function findChanges(former, node, diffs) {
  const own = (value) => JSON.stringify(value, (_, item) => (isElement(item) ? item.hashCode : item))
  const { hashCode } = node
  if (own(former.attributes) !== own(node.attributes)) diffs.push({ hashCode, attributes: node.attributes })
  if (own(former.children) !== own(node.children)) diffs.push({ hashCode, children: node.children })
  const known = new Map(partsOf(former).map((part) => [part.hashCode, part]))
  for (const part of partsOf(node)) {
    if (known.has(part.hashCode)) findChanges(known.get(part.hashCode), part, diffs)
  }
}

// ---- common elements ----

/** Converts a colour such as '#141ed2' to the number that the host expects. Two more digits set the opacity. */
const colour = (hex) => String(Number.parseInt(`${hex.slice(7) || 'ff'}${hex.slice(1, 7)}`, 16))

const ink = '#151132'
const quiet = '#53586d'
const brand = '#141ed2'

const style = ({ size = 14, colour: hex = ink, isBold = false, ...more } = {}) => ({
  fontSize: size,
  color: colour(hex),
  fontWeight: isBold ? 'FontWeight.w600' : 'FontWeight.w400',
  height: 1.4,
  ...more,
})

const text = (words, { maxLines, align = 'left', ...look } = {}) =>
  element(
    'rich_text',
    {
      maxLines,
      textAlign: `TextAlign.${align}`,
      overflow: maxLines ? 'TextOverflow.ellipsis' : 'TextOverflow.clip',
      textWidthBasis: 'TextWidthBasis.parent',
      textHeightBehavior: {},
    },
    element('text_span', { text: `${words}`, style: style(look) }),
  )

const flex =
  (direction) =>
  (children, { align = 'center', spread = 'start', isTight = false, key } = {}) =>
    element(
      'flex',
      {
        key,
        direction: `Axis.${direction}`,
        crossAxisAlignment: `CrossAxisAlignment.${align}`,
        mainAxisAlignment: `MainAxisAlignment.${spread}`,
        mainAxisSize: `MainAxisSize.${isTight ? 'min' : 'max'}`,
      },
      children,
    )
const row = flex('horizontal')
const column = (children, options) =>
  flex('vertical')(children, { align: 'stretch', isTight: true, ...options })

const gap = (size) => element('sized_box', { width: size, height: size })
const sized = (width, height, child) => element('sized_box', { width, height }, child)
const fill = (child) => element('expanded', {}, child)
const centre = (child) => element('align', {}, child)

/** `sides` is a single number for all sides, or a list: left, top, right, bottom. */
const padded = (sides, child) => {
  const [left, top = left, right = left, bottom = top] = [sides].flat()
  return element('padding', { padding: `EdgeInsets(${left}, ${top}, ${right}, ${bottom})` }, child)
}

const box = ({ fill, radius = 0, shadow, frame, gradient }, child) => {
  const side = (name) => ({ [`${name}Width`]: 1, [`${name}Color`]: colour(frame) })
  const decoration = {
    borderRadius: `BorderRadius.circular(${radius})`,
    ...(shadow && { boxShadow: [{ color: colour(shadow), offset: 'Offset(0, 2)', blurRadius: 12 }] }),
    ...(frame && { border: Object.assign({}, ...['top', 'right', 'bottom', 'left'].map(side)) }),
    ...(gradient && { gradient: { begin: 'topLeft', end: 'bottomRight', colors: gradient.map(colour) } }),
  }
  return element('decorated_box', { color: fill && colour(fill), decoration }, child)
}

const tappable = (run, child, key) => {
  const onTap = (_, number) => {
    // The second tap of a double tap would open the same page again.
    const isSecond = lastTap.number === number && Date.now() - lastTap.time < 300
    lastTap = { number, time: Date.now() }
    if (!isSecond) run()
  }
  return element('gesture_detector', { key, onTap }, child)
}

let lastTap = {}

/** A picture from the package. */
const picture = (name, size = 24) => element('image', { type: 'AssetImage', name, width: size, height: size })

const scaffold = ({ header, body, button, drawer, ground = '#f3f2f9' }) =>
  element('mp_scaffold', {
    appBar: header,
    body,
    floatingActionButton: button,
    floatingActionButtonLocation: 'FloatingActionButtonLocation.endFloat',
    drawer,
    drawerDragStartBehavior: 'DragStartBehavior.start',
    backgroundColor: colour(ground),
  })

/** The bar at the top of a page: an icon, the title, and the element `after`, if there is one. */
const header = (title, { icon = 'icons/back.svg', label = 'Quay lại', onTap = pop, after } = {}) =>
  box(
    { fill: '#ffffff', shadow: '#1511321a' },
    sized(
      undefined,
      56,
      row([
        tappable(onTap, sized(56, 56, centre(named(label, picture(icon))))),
        fill(text(title, { size: 18, isBold: true, maxLines: 1 })),
        after ?? gap(16),
      ]),
    ),
  )

const waiting = (label = 'Đang tải') =>
  centre(element('circular_progress_indicator', { color: colour(brand), semanticsLabel: label }))

/** Tells screen readers what a picture is for. */
const named = (label, { attributes, ...image }) => ({
  ...image,
  attributes: { ...attributes, semanticLabel: label },
})

// ---- start ----

const params = JSON.parse(initParams)

/** The scripts that were loaded later, by file. Each is loaded only once. */
const loaded = new Map()
const load = (file) => {
  if (!loaded.has(file))
    loaded.set(file, new Promise((done, fail) => dartDeferredLibraryLoader(file, done, fail)))
  return loaded.get(file)
}

/** Until this has loaded, the application shows a busy sign. */
const loadFirstPage = load('feed.js').then(() => (params.textId ? itemPage(params.textId) : feedPage()))
