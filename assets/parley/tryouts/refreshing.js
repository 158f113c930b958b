const pulled = { rows: 8, asked: 'Chưa kéo' }

tryOutPages.refreshing = () => {
  const ask = (name) => (_, number) => {
    Object.assign(pulled, { asked: name, number })
    update()
  }
  const answer = (method, rows = pulled.rows) => {
    const tell = () => {
      callElement(pulled.number, method)
      pulled.rows = rows
      update()
    }
    return action(method, tell)
  }
  const look = { textStyle: style({ colour: quiet }), completeDuration: 'null', iconPos: 'IconPosition.left' }
  const list = element(
    'mp_smart_refresher',
    {
      enablePullUp: true,
      onRefresh: ask('onRefresh'),
      onLoading: ask('onLoading'),
      header: element('mp_smart_refresher_classic_header', {
        ...look,
        idleText: 'Kéo để tải lại',
        releaseText: 'Thả để tải lại',
        refreshingText: 'Đang tải lại',
        completeText: 'Đã xong',
        failedText: 'Chưa tải được',
      }),
      footer: element('mp_smart_refresher_classic_footer', {
        ...look,
        idleText: 'Kéo lên để xem thêm',
        loadingText: 'Đang tải thêm',
        noDataText: 'Đã hết',
        failedText: 'Chưa tải được, chạm để thử lại',
      }),
    },
    element(
      'list_view',
      { dragStartBehavior: 'DragStartBehavior.start' },
      Array.from({ length: pulled.rows }, (_, index) =>
        element('padding', { key: index, padding: 'EdgeInsets.all(12)' }, text(`Mục ${index + 1}`)),
      ),
    ),
  )
  return [
    trial(`Được hỏi: ${pulled.asked}`, sized(undefined, 260, box({ fill: '#ffffff', radius: 12 }, list))),
    trial('Trả lời khi kéo xuống', row([answer('refreshCompleted'), answer('refreshFailed')])),
    trial('Trả lời khi kéo lên', row([answer('loadComplete', pulled.rows + 8), answer('loadFailed')])),
    trial('Hết', row([answer('loadNoData'), answer('resetNoData')])),
  ]
}
