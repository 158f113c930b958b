import { type Attributes, element, type Tree } from './Tree.ts'

/**
 * Makes random pages like those of scripts: bars, lists of cards and tiles, rows with a text between icons, and forms.
 * On many pages, an element has no room or an infinite size. `placesIn` throws an error for such a page.
 */
export function makePages(seed: number): () => Tree {
  const random = randomFrom(seed)
  const chance = (part: number) => random() < part
  const pick = <Value>(...options: Value[]) => options[Math.floor(random() * options.length)] as Value
  const many = (least: number, most: number, make: () => Tree) =>
    Array.from({ length: least + Math.floor(random() * (most - least + 1)) }, make)

  const size = () => pick(16, 24, 40, 56, 80, 120)
  const sides = () => pick('EdgeInsets(8, 8, 8, 8)', 'EdgeInsets(16, 4, 12, 0)', 'EdgeInsets(0, 12, 0, 4)')
  const point = () => `Alignment(${pick(-1, 0, 0.5, 1)}, ${pick(-1, 0, 1)})`
  const painted = (child?: Tree) => element(pick('colored_box', 'decorated_box'), {}, child)
  const sized = (width?: number, height?: number, child?: Tree) =>
    element('sized_box', { width, height }, child)

  // ---- elements without children ----

  const icon = () => sized(24, 24, painted())
  const gap = () => sized(8, 8)
  const text = () => {
    const words = Array.from({ length: pick(1, 2, 8) }, () => 'x'.repeat(pick(1, 3, 6)))
    return painted(element('rich_text', { text: words.join(' ') }))
  }
  const image = () =>
    element('image', pick({ width: 120, height: 80 }, { width: 40, height: 60 }, { width: 500, height: 300 }))
  const field = () => element('text_field')
  const button = () =>
    element(
      'button_style_button',
      { constraints: { minWidth: pick(64, endless), minHeight: pick(36, 48) }, padding: sides() },
      pick(text, icon)(),
    )
  const leaf = () =>
    pick(text, text, text, icon, image, button, field, () => sized(size(), size(), painted()))()

  // ---- elements with one child ----

  const limits = () => ({
    minWidth: pick(0, size()),
    maxWidth: pick(endless, 200),
    minHeight: pick(0, size()),
    maxHeight: pick(endless, 200),
  })
  const wrapped = (depth: number) =>
    element(
      ...pick<() => [string, Attributes]>(
        () => ['padding', { padding: sides() }],
        () => ['align', { alignment: point() }],
        () => ['align', { widthFactor: 1, heightFactor: pick(1, 2) }],
        () => ['gesture_detector', {}],
        () => ['clip_r_rect', {}],
        () => ['sized_box', { width: pick(undefined, endless, 200), height: pick(undefined, 40, 120) }],
        () => ['constrained_box', { constraints: limits() }],
      )(),
      any(depth),
    )
  /** A "container" of a script consists of these elements. */
  const card = (depth: number) =>
    element('padding', { padding: sides() }, painted(element('padding', { padding: sides() }, any(depth))))

  // ---- elements with several children ----

  const spread = () => pick('start', 'end', 'center', 'spaceBetween', 'spaceAround', 'spaceEvenly')
  const flex = (axis: string, ...children: Tree[]) =>
    element(
      'flex',
      {
        direction: `Axis.${axis}`,
        mainAxisAlignment: `MainAxisAlignment.${spread()}`,
        mainAxisSize: `MainAxisSize.${pick('min', 'max', 'max')}`,
        crossAxisAlignment: `CrossAxisAlignment.${pick('start', 'center', 'end', 'stretch')}`,
      },
      ...children,
    )
  const share = (child: Tree) =>
    element(
      ...pick<[string, Attributes]>(
        ['expanded', {}],
        ['expanded', { flex: 2 }],
        ['flexible', { fit: 'FlexFit.loose' }],
      ),
      child,
    )
  const row = (depth: number) =>
    pick(
      () => flex('horizontal', icon(), gap(), share(text()), icon()),
      () => flex('horizontal', share(field()), gap(), pick(icon, button)()),
      () => flex('horizontal', share(any(depth)), gap(), share(any(depth))),
      () => flex('horizontal', ...many(1, 3, () => any(depth))),
    )()
  const column = (depth: number) =>
    pick(
      () => flex('vertical', ...many(1, 4, () => any(depth))),
      () => flex('vertical', any(depth), share(list(depth)), pick(button, field)()),
    )()
  const stack = (depth: number) => {
    const place = pick<Attributes>(
      { top: 0, right: 0 },
      { left: 0, right: 0, bottom: 0 },
      { left: 8, top: 8, width: 80 },
    )
    return element(
      'stack',
      { fit: `StackFit.${pick('loose', 'loose', 'expand')}`, alignment: point() },
      any(depth),
      element('positioned', place, any(0)),
    )
  }
  const chips = () =>
    element(
      'wrap',
      { spacing: pick(0, 8), runSpacing: pick(0, 8) },
      ...many(2, 7, () => painted(element('padding', { padding: sides() }, text()))),
    )

  // ---- tiles and lists ----

  const put = (slot: string, child: Tree) => ({ ...child, slot })
  const maybe = (part: number, slot: string, make: () => Tree) =>
    chance(part) ? put(slot, make()) : undefined
  const tile = (depth: number) => {
    const title = put('title', pick(text, text, () => any(depth))())
    const parts = [title, maybe(0.5, 'leading', pick(icon, image)), maybe(0.5, 'subtitle', text)]
    return chance(0.3)
      ? element('expansion_tile', {}, ...parts, ...many(1, 3, () => any(depth)))
      : element('list_tile', {}, ...parts, maybe(0.5, 'trailing', pick(icon, image, button)))
  }
  const rows = (depth: number) => many(1, 5, () => pick(tile, tile, card, any)(depth))
  const across = { scrollDirection: 'Axis.horizontal' }
  const way = () => ({ shrinkWrap: chance(0.4), padding: pick(undefined, sides()) })
  // The gaps are 7.5, because a "sliver_grid" refuses whole numbers.
  const cells = () => ({
    gridDelegate: { crossAxisCount: pick(2, 3), mainAxisSpacing: 7.5, crossAxisSpacing: 7.5 },
  })
  const list = (depth: number) =>
    pick(
      () => element('list_view', { ...way(), reverse: chance(0.1) }, ...rows(depth)),
      () => element('grid_view', { ...way(), ...cells() }, ...many(1, 5, () => card(depth))),
      () => element('single_child_scroll_view', { padding: sides(), reverse: chance(0.1) }, any(depth)),
      () => sized(undefined, 80, element('list_view', across, ...many(2, 5, leaf))),
      () =>
        element(
          'custom_scroll_view',
          { shrinkWrap: chance(0.3) },
          element('sliver_persistent_header', { height: 56 }, any(depth)),
          element('sliver_list', {}, ...rows(depth)),
          element('sliver_grid', cells(), ...many(1, 5, () => card(depth))),
        ),
    )()

  const any = (depth: number): Tree =>
    depth <= 0 ? leaf() : pick(wrapped, wrapped, card, row, column, stack, chips, tile, list)(depth - 1)

  // ---- pages ----

  const tabs = () => element('tab_bar', {}, ...many(2, 3, () => element('tab', {}, pick(text, icon)())))
  const views = (name: string, depth: number) => element(name, {}, any(depth), list(depth))
  const appBar = () => painted(flex('horizontal', icon(), gap(), element('expanded', {}, text()), icon()))
  const bottomBar = () => pick(card, () => element('bottom_app_bar', { height: 60 }, row(0)))(1)
  const body = (depth: number) =>
    pick(
      () => any(depth),
      () => list(depth),
      () => flex('vertical', tabs(), element('expanded', {}, views('tab_bar_view', depth))),
      () => views('mp_page_view', depth),
    )()
  const page = (depth: number) =>
    element(
      'mp_scaffold',
      {},
      put('body', body(depth)),
      maybe(0.7, 'appBar', appBar),
      maybe(0.3, 'floatingActionButton', () => element('floating_action_button', {}, icon())),
      maybe(0.4, 'bottomNavigationBar', bottomBar),
    )

  return () => page(pick(1, 2, 3, 4))
}

const endless = Number.POSITIVE_INFINITY

/** Returns a function that makes random numbers from 0 to 1, always the same ones for the same seed. */
function randomFrom(seed: number) {
  let state = seed
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), state | 1)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
}
