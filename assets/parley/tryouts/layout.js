tryOutPages.layout = () => {
  const tile = (name, fill = '#e6f0ff') => box({ fill, radius: 6 }, padded([10, 8], text(name, { size: 12 })))
  const tiles = (...names) => names.map((name) => tile(name))
  const frame = (height, child) =>
    box({ fill: '#ffffff', frame: '#d2d2d2' }, sized('Infinity', height, child))
  return [
    trial(
      'Hàng: chia đều khoảng trống',
      frame(56, row(tiles('một', 'hai', 'ba'), { spread: 'spaceBetween' })),
    ),
    trial(
      'Hàng: phần tử giữa lấp đầy',
      frame(56, row([tile('trái'), fill(tile('giữa', '#fff3e0')), tile('phải')], { align: 'stretch' })),
    ),
    trial('Chỗ đã định: cỡ riêng không tính', frame(56, row([fill(sized(40, 40, tile('rộng hết')))]))),
    trial(
      'Rộng tối đa 120, cao tối thiểu 48',
      frame(
        72,
        centre(
          element(
            'constrained_box',
            { constraints: { maxWidth: 120, minHeight: 48 } },
            tile('vừa đủ hai dòng chữ'),
          ),
        ),
      ),
    ),
    trial(
      'Cột cao hết khung, dù được căn giữa',
      frame(96, centre(padded(8, column([tile('trên cùng')], { isTight: false })))),
    ),
    trial(
      'Căn tại một điểm',
      frame(96, element('align', { alignment: 'Alignment(0.5, -1)' }, tile('nửa phải, trên'))),
    ),
    trial(
      'Xếp chồng',
      frame(
        96,
        element('stack', { fit: 'StackFit.loose', alignment: 'bottomRight' }, [
          tile('dưới, phải'),
          element('positioned', { left: 12, top: 12, width: 120, height: 40 }, tile('12, 12', '#fff3e0')),
        ]),
      ),
    ),
    trial(
      'Xuống dòng',
      element(
        'wrap',
        {
          direction: 'Axis.horizontal',
          alignment: 'WrapAlignment.start',
          crossAxisAlignment: 'WrapCrossAlignment.center',
          verticalDirection: 'VerticalDirection.down',
          clipBehavior: 'Clip.none',
          spacing: 8,
          runSpacing: 8,
        },
        tiles('Hà Nội', 'Hải Phòng', 'Đà Nẵng', 'Thành phố Hồ Chí Minh', 'Cần Thơ', 'Huế', 'Nha Trang'),
      ),
    ),
    trial(
      'Xoay',
      padded(
        [0, 8],
        element('transform', { transform: 'matrix(0.98, 0.17, -0.17, 0.98, 0, 0)' }, tile('10 độ')),
      ),
    ),
    trial(
      'Thiếu hướng: chỉ phần tử này hỏng',
      row([tile('trước'), gap(8), element('flex', {}, tiles('?')), gap(8), tile('sau')]),
    ),
  ]
}
