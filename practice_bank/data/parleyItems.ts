import type { Person } from './Person'
import { drawnPeople } from './people'
import { chance } from './random'

/** A proposal or an opinion that staff have written in Parley, the sibling product. */
export interface ParleyItem {
  readonly id: number
  readonly kind: 'initiative' | 'opinion'
  readonly title: string
  readonly content: string
  readonly author: Person
  /** How many minutes before the bank's start the item was written. */
  readonly age: number
  readonly status: 'new' | 'considered' | 'accepted'
  readonly agreed: number
  readonly hasPicture: boolean
  readonly files: readonly { readonly name: string }[]
}

function itemOf(id: number): ParleyItem {
  const { below, pick } = chance('parley', id)
  const kind = id % 3 === 0 ? 'opinion' : 'initiative'
  const texts = subjects[kind]
  const [title = '', content = ''] = texts[Math.floor(id / 2) % texts.length] ?? []
  return {
    id,
    kind,
    title,
    content: `${content} ${pick(reasons)}`,
    author: pick(drawnPeople),
    age: (57 - id) * 410 + below(200) + 12,
    status: id > 50 ? 'new' : pick(['considered', 'accepted', 'considered'] as const),
    agreed: below(140),
    hasPicture: kind === 'initiative' && id % 4 !== 0,
    files: files[id] ?? [],
  }
}

const files: Readonly<Record<number, readonly { readonly name: string }[]>> = {
  56: [{ name: 'Quy chế quản lý văn bản.pdf' }, { name: 'Biên bản kiểm kê.pdf' }],
  52: [{ name: 'Số liệu quý I.xlsx' }],
  12: [{ name: 'Thông báo lịch họp.pdf' }],
}

const subjects: Readonly<Record<ParleyItem['kind'], readonly (readonly [title: string, content: string])[]>> =
  {
    initiative: [
      [
        'Rút ngắn thời gian mở tài khoản tại quầy',
        'Khách hàng điền sẵn thông tin trên điện thoại trong lúc chờ đến lượt.',
      ],
      [
        'Bản tin sáng 5 phút cho giao dịch viên',
        'Mỗi sáng gửi một bản tóm tắt về lãi suất, tỷ giá và các lưu ý trong ngày.',
      ],
      [
        'Trạm sạc dùng chung cho xe điện của cán bộ',
        'Lắp sáu trụ sạc ở tầng hầm B2, đặt chỗ qua ứng dụng nội bộ.',
      ],
      [
        'Kho biểu mẫu có thể tìm theo nội dung',
        'Gom toàn bộ biểu mẫu về một nơi, kèm ví dụ đã điền để tra cứu nhanh.',
      ],
      [
        'Giờ yên lặng dành cho công việc cần tập trung',
        'Không đặt lịch họp từ 9 đến 11 giờ vào thứ Ba và thứ Năm.',
      ],
      [
        'Tái sử dụng thiết bị giữa các chi nhánh',
        'Lập danh mục máy in, màn hình còn tốt để điều chuyển thay vì mua mới.',
      ],
      [
        'Cố vấn đồng hành trong ba tháng đầu',
        'Mỗi nhân viên mới có một người đi trước giúp làm quen với công việc.',
      ],
      [
        'Nhắc hạn hồ sơ tín dụng qua ứng dụng',
        'Hệ thống báo trước bảy ngày khi tài liệu bảo đảm sắp hết hiệu lực.',
      ],
      ['Góc đọc sách tại sảnh tầng 5', 'Cán bộ góp sách cũ, mỗi tháng chọn một chủ đề để cùng trao đổi.'],
    ],
    opinion: [
      ['Cần thêm phòng họp nhỏ ở tầng 12', 'Các phòng họp lớn thường chỉ có hai, ba người sử dụng.'],
      [
        'Thang máy quá tải vào đầu giờ sáng',
        'Nên chia tầng chẵn, tầng lẻ trong khung giờ từ 7 giờ 45 đến 8 giờ 15.',
      ],
      ['Thực đơn căng tin nên có món chay hằng ngày', 'Hiện nay món chay chỉ có vào ngày rằm và mùng một.'],
      ['Hướng dẫn ký số còn khó hiểu', 'Phần cài đặt chứng thư nên có hình minh họa cho từng bước.'],
      ['Mong có lịch làm việc linh hoạt hơn', 'Phụ huynh có con nhỏ cần bắt đầu muộn hơn ba mươi phút.'],
      [
        'Đường truyền tại kho lưu trữ không ổn định',
        'Việc tra cứu hồ sơ trực tuyến thường bị gián đoạn vào buổi chiều.',
      ],
    ],
  }

const reasons = [
  'Cách làm này đã được thử tại một đơn vị trong hai tuần và được mọi người ủng hộ.',
  'Chi phí không đáng kể, có thể triển khai ngay trong quý này.',
  'Rất mong nhận thêm ý kiến của các anh chị để hoàn thiện.',
  'Kính đề nghị các phòng liên quan xem xét và phản hồi.',
]

/** The newest first, down to number 1. */
export const parleyItems: readonly ParleyItem[] = Array.from({ length: 57 }, (_, index) => itemOf(57 - index))
