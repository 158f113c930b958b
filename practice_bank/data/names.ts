import type { Chance } from './random'

export type Sex = 'male' | 'female'

const surnames =
  'Nguyễn Trần Lê Phạm Hoàng Huỳnh Phan Vũ Võ Đặng Bùi Đỗ Hồ Ngô Dương Lý Nguyễn Trần Lê Phạm'.split(' ')

const middleNames = {
  male: 'Văn Đức Quốc Minh Hữu Xuân Thế Ngọc'.split(' '),
  female: ['Thị', 'Thị Thanh', 'Thị Ngọc', 'Thu', 'Kim', 'Bảo', 'Thị Mỹ'],
}

// These names contain every tone, because searches without accents have to find them all.
const givenNames = {
  male: 'Long Hoàng Hùng Thắng Hiếu Hải Thủy Dũng Vĩnh Thịnh Thuận Việt Đạt Kiên Phước Sỹ Tuấn Cường'.split(
    ' ',
  ),
  female: 'Hoa Hà Hiền Thúy Phấn Thảo Hảo Mỹ Diễm Ngọc Hạnh Huệ Uyên Nhung Loan Tuyết Quyên Ánh'.split(' '),
}

export const inventName = (pick: Chance['pick'], sex: Sex) =>
  [pick(surnames), pick(middleNames[sex]), pick(givenNames[sex])].join(' ')
