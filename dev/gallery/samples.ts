/** A very long text. Every control has to cope with it. */
export const longText =
  'Kính gửi Ban Lãnh đạo, đề nghị các đơn vị trực thuộc khẩn trương rà soát và báo cáo kết quả thực hiện trước ngày 30/06. '

export const longName = 'Công Tằng Tôn Nữ Hoàng Nguyễn Thị Thanh Huyền'

/** An identity card. */
export const paperPicture = `data:image/svg+xml,${encodeURIComponent(
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 159 100">
    <rect width="159" height="100" fill="#cde"/><rect x="12" y="34" width="34" height="46" fill="#9ab"/>
    <path d="M58 40h80M58 52h66M58 64h74M58 76h50" stroke="#789" stroke-width="5"/>
  </svg>`,
)}`
