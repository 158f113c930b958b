/** The two statuses that the application checks, with the service's codes. */
export const sealStatuses = { handedOver: 7, inUse: 8 } as const

/** The statuses of seals that an organisation has received. */
export const givenOutStatuses = [7, 8, 9, 10, 11, 12, 13]

/** Returns "" for an unknown status. */
export const sealStatusName = (status: number) => names[status] ?? ''

/** The names of the statuses, from 0. They are the same in every language, as in the register of seals. */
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
