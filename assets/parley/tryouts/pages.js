tryOutPages.pages = () => {
  const sheet = (maxHeight) => ({
    name: '/bottom_sheet/filter',
    params: {
      backgroundColor: colour('#ffffff'),
      barrierColor: colour('#15113273'),
      constraints: { maxHeight },
    },
  })
  const barrier = { barrierDismissible: true, useSafeArea: true, useRootNavigator: false }
  const dialog = {
    name: '/show_dialog/',
    params: { ...barrier, width: 300, radius: 16, dialogPosition: 'topCenter' },
  }
  const note = (title) => () =>
    scaffold({
      body: padded(
        24,
        column([text(title, { size: 18, isBold: true }), gap(12), action('Đóng', pop)], { align: 'start' }),
      ),
    })
  const page = (title) => () => scaffold({ header: header(title), body: centre(text('Nội dung')) })
  const route = (event, more) => {
    const routeId = ++lastRoute
    tell('route', { event, routeId, ...more })
    show(routeId, page(event))
  }
  return [
    trial(
      'Trang mới',
      action('Mở trang', () => push(page('Trang mới'))),
    ),
    trial(
      'Tấm trượt, cao tối đa 500.0',
      action('Mở tấm trượt', () => push(note('Tấm trượt'), sheet(decimal(500)))),
    ),
    trial(
      'Tấm trượt, cao tối đa 500: không mở',
      action('Mở tấm trượt sai', () => push(note('Sai'), sheet(500))),
    ),
    trial(
      'Thiếu dấu gạch cuối: là một trang',
      action('Mở /bottom_sheet', () => push(page('Cả trang'), { name: '/bottom_sheet' })),
    ),
    trial(
      'Hộp thoại ở trên cùng',
      action('Mở hộp thoại', () => push(note('Hộp thoại'), dialog)),
    ),
    trial(
      'Thay trang này',
      action('Thay thế', () => route('didReplace')),
    ),
  ]
}
