let chosen = 'một'

tryOutPages.frame = () => {
  const names = ['Đang xem xét', 'Đã tiếp thu', 'Đã triển khai']
  const tabs = element(
    'default_tab_controller',
    { length: 3, animationDuration: '0:00:00.250000' },
    column([
      element(
        'tab_bar',
        {
          labelColor: colour(brand),
          unselectedLabelColor: colour(quiet),
          labelStyle: style({ isBold: true }),
          unselectedLabelStyle: style(),
          indicatorColor: colour(brand),
          onTap: () => {},
        },
        names.map((name) => element('tab', { text: name })),
      ),
      sized(
        undefined,
        120,
        element(
          'tab_bar_view',
          {},
          names.map((name) => centre(text(`Trang "${name}"`))),
        ),
      ),
    ]),
  )
  const choice = (value) =>
    row([
      element('mp_radio', {
        value,
        groupValue: chosen,
        activeColor: colour(brand),
        onValueChanged: (change) => {
          chosen = change.value
          update()
        },
      }),
      text(value),
      gap(12),
    ])
  const turning = { color: colour(brand), semanticsLabel: 'Đang tải' }
  return [
    trial('Thẻ', box({ fill: '#ffffff', radius: 8 }, tabs)),
    trial(
      'Danh sách ngang',
      sized(
        undefined,
        64,
        element(
          'list_view',
          { scrollDirection: 'Axis.horizontal', dragStartBehavior: 'DragStartBehavior.start' },
          Array.from({ length: 12 }, (_, index) =>
            padded([0, 0, 8, 0], box({ fill: '#e6f0ff', radius: 8 }, sized(96, 64, centre(text(index + 1))))),
          ),
        ),
      ),
    ),
    trial('Chọn một', row(['một', 'hai', 'ba'].map(choice), { isTight: true })),
    trial(
      'Tiến độ',
      row([
        element('circular_progress_indicator', turning),
        gap(24),
        element('circular_progress_indicator', {
          ...turning,
          value: 0.4,
          backgroundColor: colour('#ededed'),
        }),
      ]),
    ),
    trial('Đang tải', ghost('try')),
  ]
}
