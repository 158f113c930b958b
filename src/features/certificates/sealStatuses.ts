/** In the numbers of the service. Only these decide about something. */
export const sealStatuses = { handedOver: 7, inUse: 8 } as const

/** Those of seals that an organisation has got. */
export const givenOutStatuses = [7, 8, 9, 10, 11, 12, 13]

/** "" for a number that means nothing here. */
export const sealStatusName = (status: number) => names[status] ?? ''

/** As the register of seals names them, in every language. */
const names = [
  'Nháp',
  'Đã gửi đề nghị',
  'Từ chối đề nghị',
  'Chờ cập nhật',
  'Đã tạo BB bàn giao',
  'Đã gửi BB bàn giao',
  'Từ chối bàn giao',
  'Đã bàn giao',
  'Đang sử dụng',
  'Đã gửi YC tạm khóa',
  'Đã tạm khóa',
  'Đã gửi YC tiêu hủy',
  'Chờ tiêu hủy',
  'Đã tiêu hủy',
]
