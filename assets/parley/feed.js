// The feed with the initiatives and opinions of the bank's staff, and the page for one of them.

// ---- the service ----

/** The address of the service, from the settings of the installation. */
const service = get('lib/configuration/.env').then((settings) => /^BASE_URL_PARLEY=(.*)$/m.exec(settings)[1])

const ownHeaders = { Authorization: `Bearer ${params.accessToken}` }

const textOf = (base64) =>
  new TextDecoder().decode(Uint8Array.from(atob(base64 ?? ''), (letter) => letter.charCodeAt(0)))

function get(url, options = {}) {
  return new Promise((resolve, reject) => {
    const success = ({ data }) => resolve(textOf(data))
    wx.request({ url, success, fail: reject, ...options })
  })
}

const ask = async (path, options) =>
  JSON.parse(await get(`${await service}${path}`, { header: ownHeaders, ...options }))

/** A picture from the service. */
const remote = (address, { width, height, fit = 'cover' }) =>
  element('image', {
    type: 'NetworkImage',
    src: address,
    headers: ownHeaders,
    width,
    height,
    fit: `BoxFit.${fit}`,
    repeat: 'ImageRepeat.noRepeat',
    filterQuality: 'FilterQuality.medium',
    gaplessPlayback: true,
    loadingBuilder: element('colored_box', { color: colour('#ededed') }, sized(width, height)),
  })

// ---- the feed ----

let items = []
let nextPage = 0
let isLoading = false
let hasFailed = false
let address = ''

/** Loads the start of the feed, or its next page. */
async function loadFeed(page) {
  // While the feed is loading, people can still pull it down. This ends the pull, without a second request.
  if (isLoading && page === 0) callElement(numberOf('onRefresh'), 'refreshToIdle')
  if (isLoading || page === null) return
  isLoading = true
  hasFailed = false
  if (items.length === 0) update()
  try {
    address = await service
    const { content, last, number } = await ask(`parley/v1.0/items?page=${page}&size=20`)
    // Items that were added meanwhile move older ones to the next page. Leave out the items that are already shown.
    const isKnown = ({ id }) => items.some((item) => item.id === id)
    items = page === 0 ? content : [...items, ...content.filter((item) => !isKnown(item))]
    nextPage = last ? null : number + 1
  } catch {
    hasFailed = true
  }
  isLoading = false
  const feed = numberOf('onRefresh')
  if (page === 0) callElement(feed, hasFailed ? 'refreshFailed' : 'refreshCompleted')
  else if (hasFailed) callElement(feed, 'loadFailed')
  update()
}

/** Loads the feed, and returns its page. This is the first page, unless people have tapped a push message. */
function feedPage() {
  loadFeed(0)
  return feed
}

const feed = () =>
  scaffold({
    header: header('Parley', { icon: 'icons/menu.svg', label: 'Mục lục', onTap: openDrawer }),
    body: element('mp_refresh_configuration', { footerTriggerDistance: 600 }, pulledFeed()),
    button: tappable(writeOpinion, plusButton),
    drawer: drawer(),
  })

const pulledFeed = () =>
  element(
    'mp_smart_refresher',
    {
      enablePullUp: items.length > 0 && nextPage !== null,
      onRefresh: () => loadFeed(0),
      onLoading: () => loadFeed(nextPage),
    },
    element(
      'list_view',
      { dragStartBehavior: 'DragStartBehavior.start', padding: 'EdgeInsets(0, 12, 0, 96)' },
      (items.length > 0
        ? items.map(card)
        : hasFailed
          ? [failure(() => loadFeed(0))]
          : [0, 1, 2].map(ghost)
      ).map(wide),
    ),
  )

const plusButton = box(
  { fill: brand, radius: 28, shadow: '#15113240' },
  sized(56, 56, centre(named('Góp ý mới', picture('icons/plus.svg')))),
)

async function writeOpinion() {
  await load('write.js')
  openWriting()
}

/** Keeps the element in the middle of a large screen. */
const wide = (child) =>
  element(
    'align',
    { key: child.key, alignment: 'topCenter', heightFactor: 1 },
    element('constrained_box', { constraints: { maxWidth: 680 } }, child),
  )

const kinds = {
  initiative: { label: 'Sáng kiến', colour: '#2f54eb', ground: '#e6f0ff' },
  opinion: { label: 'Góp ý', colour: '#b45309', ground: '#fff3e0' },
}

const states = { new: 'Mới gửi', considered: 'Đang xem xét', accepted: 'Đã tiếp thu' }

const card = (item) =>
  element(
    'padding',
    { key: item.id, padding: 'EdgeInsets(12, 0, 12, 12)' },
    tappable(
      () => openItem(item),
      box(
        { fill: '#ffffff', radius: 16, shadow: '#15113214' },
        padded(
          16,
          column([
            author(item),
            gap(12),
            text(item.title, { size: 16, isBold: true }),
            gap(4),
            text(item.content, { colour: quiet, maxLines: 2 }),
            ...(item.hasPicture ? [gap(12), cover(item)] : []),
            gap(12),
            facts(item),
          ]),
        ),
      ),
    ),
  )

const author = ({ author, createdAt, kind, isUnread }) =>
  row([
    element(
      'clip_oval',
      {},
      remote(`${address}parley/v1.0/file?kind=portrait&id=${author.id}`, { width: 40, height: 40 }),
    ),
    gap(12),
    fill(
      column([
        text(author.name, { isBold: true, maxLines: 1 }),
        text(`${since(createdAt)} · ${author.unit}`, { size: 12, colour: quiet, maxLines: 1 }),
      ]),
    ),
    gap(8),
    chip(kinds[kind].label, kinds[kind]),
    ...(isUnread ? [gap(8), box({ fill: brand, radius: 5 }, sized(10, 10))] : []),
  ])

const chip = (label, { colour, ground }) =>
  box({ fill: ground, radius: 12 }, padded([10, 4], text(label, { size: 12, colour, isBold: true })))

const cover = ({ id }, height = 150) =>
  element(
    'clip_r_rect',
    { borderRadius: 'BorderRadius.circular(12)' },
    remote(`${address}parley/v1.0/file?kind=picture&id=${id}`, { height, width: 'Infinity' }),
  )

const facts = ({ agreed, files, status }) =>
  row([
    picture('icons/agree.svg', 16),
    gap(6),
    text(`${agreed} đồng tình`, { size: 12, colour: quiet }),
    ...(files.length > 0
      ? [
          gap(16),
          picture('icons/clip.svg', 16),
          gap(6),
          text(`${files.length} tệp`, { size: 12, colour: quiet }),
        ]
      : []),
    fill(text(states[status], { size: 12, colour: quiet, align: 'right' })),
  ])

/** "5 phút trước", "3 ngày trước". */
function since(time) {
  const minutes = Math.max(0, Math.round((Date.now() - new Date(time)) / 60_000))
  if (minutes < 1) return 'Vừa xong'
  if (minutes < 60) return `${minutes} phút trước`
  if (minutes < 60 * 24) return `${Math.round(minutes / 60)} giờ trước`
  return `${Math.round(minutes / 60 / 24)} ngày trước`
}

/** A placeholder for an item that is still loading. */
const ghost = (key) => {
  const bar = (width, height) => row([box({ fill: '#ededed', radius: 6 }, sized(width, height))])
  const shown = column([bar(160, 16), gap(12), bar(260, 16), gap(8), bar(220, 12), gap(16), bar(280, 110)])
  const band = {
    colors: JSON.stringify([colour('#ededed'), colour('#f8f8f8'), colour('#ededed')]),
    stops: JSON.stringify([0.3, 0.5, 0.7]),
    begin: 'centerLeft',
    end: 'centerRight',
  }
  const light = {
    gradient: JSON.stringify(band),
    direction: 'ShimmerDirection.ltr',
    period: '0:00:01.500000',
  }
  return element(
    'padding',
    { key: `ghost ${key}`, padding: 'EdgeInsets(12, 0, 12, 12)' },
    box({ fill: '#ffffff', radius: 16 }, padded(16, element('mp_shimmer', light, shown))),
  )
}

const failure = (retry) =>
  padded(
    [24, 32],
    column([
      text('Không tải được nội dung.', { align: 'center', colour: quiet }),
      gap(12),
      row([tappable(retry, pill('Thử lại'))], { spread: 'center' }),
    ]),
  )

const pill = (label) =>
  box({ fill: '#e8e9fb', radius: 20 }, padded([16, 10], text(label, { colour: brand, isBold: true })))

// ---- the drawer ----

const openDrawer = () =>
  tell('drawer_controller', { method: 'openDrawer', hashCode: pages.get(1).tree.hashCode })

/** The try-out pages, by the names of their files. A file is only loaded when people open its page. */
const tryOuts = [
  ['layout', 'Bố cục'],
  ['texts', 'Chữ và hình'],
  ['buttons', 'Nút bấm'],
  ['inputs', 'Ô nhập'],
  ['lists', 'Danh sách, lưới'],
  ['refreshing', 'Kéo để tải lại'],
  ['drawing', 'Cử chỉ, hình vẽ'],
  ['tiles', 'Dòng, danh sách chọn, thanh'],
  ['moving', 'Lật trang, thanh trượt, giữ lại'],
  ['pickers', 'Chọn ngày, chọn mục'],
  ['frame', 'Thẻ, cuộn, trạng thái'],
  ['pages', 'Trang và cửa sổ'],
  ['storage', 'Lưu trữ'],
  ['requests', 'Yêu cầu mạng'],
  ['channels', 'Kênh của ứng dụng'],
  ['actions', 'Việc ứng dụng làm hộ'],
]

const drawer = () =>
  sized(
    300,
    undefined,
    box(
      { fill: '#ffffff' },
      element(
        'single_child_scroll_view',
        {},
        column([
          padded([20, 28, 20, 16], text('Trang thử nghiệm', { size: 18, isBold: true })),
          ...tryOuts.map(([file, title]) =>
            tappable(() => openTryOut(file, title), padded([20, 14], text(title, { size: 16 })), file),
          ),
        ]),
      ),
    ),
  )

async function openTryOut(file, title) {
  tell('drawer_controller', { method: 'closeDrawer', hashCode: pages.get(1).tree.hashCode })
  await load('tryout.js')
  await load(`tryouts/${file}.js`)
  openTryOutPage(file, title)
}

// ---- one item ----

function openItem(item) {
  push(() => itemScreen(item))
  markRead(item)
}

async function markRead(item) {
  if (!item.isUnread) return
  await ask(`parley/v1.0/read?id=${item.id}`, { method: 'POST' })
  items = items.map((each) => (each.id === item.id ? { ...each, isUnread: false } : each))
  update()
  const unread = await ask('user/v1.0/detail-user', { method: 'POST' })
  channel('updateCountParley', 'updateCountParley', {
    countUnread: unread.initiativeNotRead + unread.opinionNotRead,
  })
}

/** The page of a single item. This is the first page if people have tapped a push message about the item. */
function itemPage(id) {
  let item = null
  let state = waiting()
  const show = (shown) => {
    state = shown
    update()
  }
  const fetchItem = async () => {
    try {
      address = await service
      const { content } = await ask(`parley/v1.0/items?id=${id}`)
      item = content[0]
    } catch {
      return show(centre(failure(retry)))
    }
    update()
    markRead(item)
  }
  const retry = () => {
    show(waiting())
    fetchItem()
  }
  fetchItem()
  return () => (item ? itemScreen(item) : scaffold({ header: header('Parley'), body: state }))
}

const itemScreen = (item) =>
  scaffold({
    header: header(kinds[item.kind].label),
    ground: '#ffffff',
    body: element(
      'single_child_scroll_view',
      { padding: 'EdgeInsets(0, 0, 0, 32)' },
      wide(
        padded(
          16,
          column([
            author({ ...item, isUnread: false }),
            gap(20),
            text(item.title, { size: 22, isBold: true }),
            gap(12),
            ...(item.hasPicture ? [cover(item, 200), gap(16)] : []),
            text(item.content, { size: 16, height: 1.6 }),
            gap(20),
            ...item.files.map((file) => fileRow(item, file)),
            facts(item),
          ]),
        ),
      ),
    ),
  })

// ---- the files of an item ----

/** The state of each file, by item and name. */
const fileStates = new Map()

const fileRow = ({ id }, { name }) =>
  padded(
    [0, 0, 0, 12],
    tappable(
      () => openFile(id, name),
      box(
        { fill: '#f3f2f9', radius: 12 },
        padded(
          12,
          row([
            picture('icons/file.svg', 24),
            gap(12),
            fill(
              column([
                text(name, { isBold: true, maxLines: 2 }),
                text(fileStates.get(`${id} ${name}`) ?? 'Chạm để mở', { size: 12, colour: quiet }),
              ]),
            ),
          ]),
        ),
      ),
    ),
  )

/** Fetches a file in parts, and hands it to the application. */
async function openFile(id, name) {
  const file = `${id} ${name}`
  const page = topPage()
  const say = (state) => {
    fileStates.set(file, state)
    update()
  }
  if (fileStates.get(file) === 'Đang tải…') return
  say('Đang tải…')
  const parts = await ask(`parley/v1.0/file?kind=parts&id=${id}&name=${encodeURIComponent(name)}`).catch(
    () => null,
  )
  const { message } = await channel('mp_down_file_qx_channel', 'mp_down_file_qx', {
    key: params.mKey,
    mIV: params.mIV,
    serverPublicKey: params.serverPublicKey,
    path: name,
    data: JSON.stringify(JSON.stringify(parts)),
    uri: `${await service}parley/v1.0/part`,
    headers: JSON.stringify(ownHeaders),
  })
  if (!message.path) return say('Tệp chưa về nguyên vẹn. Chạm để tải lại')
  say('Chạm để mở')
  // Open the file only if people are still on the same page.
  if (topPage() === page) channel('open_file_plus_method_channel', 'open', { filePath: message.path })
}
