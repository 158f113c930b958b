/** The roles of the bank, with the ids that the services use. */
export const roles = {
  VT: { id: 336950, name: 'Văn thư' },
  NV: { id: 336951, name: 'Nhân viên' },
  LDDV: { id: 336952, name: 'Lãnh đạo đơn vị' },
  TTDV: { id: 336953, name: 'Thủ trưởng đơn vị' },
  TL: { id: 336954, name: 'Trợ lý' },
  QLLH: { id: 336955, name: 'Quản lý lịch họp' },
  QLL_VACATION_WORK: { id: 336956, name: 'Quản lý lịch công tác, nghỉ phép' },
  QLL_VIEW_VACATION_WORK: { id: 336957, name: 'Xem lịch công tác, nghỉ phép' },
} as const

export type RoleCode = keyof typeof roles
