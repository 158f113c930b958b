const tried = { heard: 'Chưa chạm', district: 1, isOpen: false }

tryOutPages.tiles = () => {
  const hear = (change) => () => {
    Object.assign(tried, typeof change === 'string' ? { heard: change } : change)
    update()
  }
  const tile = (title, more) =>
    element('list_tile', {
      title: text(title, { size: 16 }),
      leading: picture('icons/file.svg'),
      enabled: true,
      onTap: hear(`Đã chạm "${title}"`),
      ...more,
    })
  const districts = ['Ba Đình', 'Hoàn Kiếm', 'Tây Hồ', 'Cầu Giấy']
  const district = (name, index) => ({
    ...element('dropdown_item', { enabled: index !== 2, alignment: 'centerLeft' }, text(name, { size: 16 })),
  })
  const white = (child) => box({ fill: '#ffffff', radius: 12 }, child)
  return [
    trial('Kết quả', text(`${tried.heard}; ${districts[tried.district]}; ${tried.isOpen ? 'mở' : 'đóng'}`)),
    trial(
      'Dòng',
      white(
        column([
          tile('Báo cáo tháng', {
            subtitle: text('Giữ để chọn', { colour: quiet }),
            onLongPress: hear('Đã giữ'),
          }),
          tile('Đang chọn', { selected: true, selectedTileColor: colour('#e8e9fb'), trailing: text('12') }),
          tile('Không bật', { enabled: false }),
        ]),
      ),
    ),
    trial(
      'Dòng mở ra',
      white(
        element(
          'expansion_tile',
          {
            title: text('Chi tiết', { size: 16, isBold: true }),
            subtitle: text('Ba mục', { colour: quiet }),
            onExpansionChanged: ({ value }) => hear({ isOpen: value })(),
            expandedAlignment: 'centerLeft',
            expandedCrossAxisAlignment: 'CrossAxisAlignment.start',
            childrenPadding: 'EdgeInsets(16, 0, 16, 16)',
          },
          ['Mục một', 'Mục hai', 'Mục ba'].map((name) => text(name)),
        ),
      ),
    ),
    trial(
      'Danh sách chọn',
      element('dropdown_button', {
        items: districts.map(district),
        value: tried.district,
        alignment: 'centerLeft',
        dropdownColor: colour('#ffffff'),
        borderRadius: 'BorderRadius.circular(12)',
        onChanged: ({ value }) => hear({ district: value })(),
      }),
    ),
    trial(
      'Nút tròn',
      row([
        element(
          'floating_action_button',
          { tooltip: 'Thêm', backgroundColor: colour(brand), onPressed: hear('Đã bấm nút tròn') },
          picture('icons/plus.svg'),
        ),
        gap(16),
        element(
          'floating_action_button',
          { mini: true, tooltip: 'Thêm nhỏ', backgroundColor: colour('#237804'), onPressed: hear('Nút nhỏ') },
          picture('icons/plus.svg', 18),
        ),
        gap(16),
        element(
          'floating_action_button',
          { isExtended: true, backgroundColor: colour(brand), onPressed: hear('Nút dài') },
          text('Góp ý mới', { colour: '#ffffff', isBold: true }),
        ),
      ]),
    ),
    trial(
      'Thanh dưới',
      element(
        'bottom_app_bar',
        { color: colour('#ffffff'), height: 56, padding: 'EdgeInsets(16, 0, 16, 0)' },
        row([text('Trang chủ'), text('Của tôi')], { spread: 'spaceBetween' }),
      ),
    ),
  ]
}
