/** A unit of the invented group. Units never change while the bank runs. */
export interface Unit {
  readonly id: number
  readonly name: string
  readonly abbreviation: string
  readonly parent: Unit | undefined
  readonly children: readonly Unit[]
  /** The ids from the root down: "/1/23/8497/100". */
  readonly path: string
  /** The names from this unit up to the root, because phones cut off the end. */
  readonly pathName: string
}

// The application knows two of these ids. 1 is its setting ROOT_ORGANIZATION_ID. People who work outside 8497 see less
// of the application.
const tree = `
1 ORSA Tập đoàn Orsa
  23 NH Ngân hàng Orsa
    8497 HSC Hội sở chính
      100 BTGD Ban Tổng Giám đốc
      200 VP Văn phòng Ngân hàng
        201 HCVT Phòng Hành chính Văn thư
        202 TT Phòng Truyền thông nội bộ
        203 XDMS Phòng Quản lý đầu tư xây dựng cơ bản và mua sắm tài sản tập trung
      300 CNTT Khối Công nghệ thông tin
        301 PTUD Phòng Phát triển ứng dụng
        302 HT Phòng Hạ tầng và Điện toán đám mây
        303 ANTT Phòng An ninh thông tin
        304 DL Phòng Dữ liệu và Phân tích
      400 KHDN Khối Khách hàng doanh nghiệp
        401 DNL Phòng Khách hàng doanh nghiệp lớn
        402 DNVN Phòng Khách hàng doanh nghiệp vừa và nhỏ
        403 TTTM Phòng Tài trợ thương mại
      500 BL Khối Ngân hàng bán lẻ
        501 TTD Phòng Thẻ và Tín dụng tiêu dùng
        502 NHS Phòng Ngân hàng số
        503 CSKH Phòng Chăm sóc khách hàng
      600 QTRR Khối Quản trị rủi ro
        601 TDTD Phòng Thẩm định tín dụng
        602 RRHD Phòng Rủi ro hoạt động
      700 TCKT Khối Tài chính Kế toán
        701 KT Phòng Kế toán tổng hợp
        702 KHTC Phòng Kế hoạch tài chính
      800 NS Khối Quản trị nguồn nhân lực
        801 TD Phòng Tuyển dụng và Đào tạo
        802 CDDN Phòng Chế độ đãi ngộ
      900 PCTT Khối Pháp chế và Tuân thủ
        901 PC Phòng Pháp chế
        902 TTH Phòng Tuân thủ
    8500 CN Mạng lưới chi nhánh
      8501 CNAG Chi nhánh An Giang
      8502 CNBRVT Chi nhánh Bà Rịa Vũng Tàu
      8503 CNBG Chi nhánh Bắc Giang
      8504 CNBN Chi nhánh Bắc Ninh
      8505 CNBD Chi nhánh Bình Dương
      8506 CNBDI Chi nhánh Bình Định
      8507 CNBT Chi nhánh Bình Thuận
      8508 CNCM Chi nhánh Cà Mau
      8509 CNCT Chi nhánh Cần Thơ
      8510 CNDNA Chi nhánh Đà Nẵng
        8601 PGDDNA1 Phòng giao dịch Sông Hàn
        8602 PGDDNA2 Phòng giao dịch Ngũ Hành Sơn
      8511 CNDLK Chi nhánh Đắk Lắk
      8512 CNDNI Chi nhánh Đồng Nai
      8513 CNDT Chi nhánh Đồng Tháp
      8514 CNGL Chi nhánh Gia Lai
      8515 CNHN Chi nhánh Hà Nội
        8603 PGDHN1 Phòng giao dịch Hồ Tây
        8604 PGDHN2 Phòng giao dịch Cầu Giấy
        8605 PGDHN3 Phòng giao dịch Long Biên
      8516 CNHT Chi nhánh Hà Tĩnh
      8517 CNHD Chi nhánh Hải Dương
      8518 CNHP Chi nhánh Hải Phòng
      8519 CNHUE Chi nhánh Huế
      8520 CNHY Chi nhánh Hưng Yên
      8521 CNKH Chi nhánh Khánh Hòa
      8522 CNKG Chi nhánh Kiên Giang
      8523 CNLD Chi nhánh Lâm Đồng
      8524 CNLS Chi nhánh Lạng Sơn
      8525 CNLC Chi nhánh Lào Cai
      8526 CNLA Chi nhánh Long An
      8527 CNND Chi nhánh Nam Định
      8528 CNNA Chi nhánh Nghệ An
      8529 CNNB Chi nhánh Ninh Bình
      8530 CNPT Chi nhánh Phú Thọ
      8531 CNQNA Chi nhánh Quảng Nam
      8532 CNQNG Chi nhánh Quảng Ngãi
      8533 CNQNI Chi nhánh Quảng Ninh
      8534 CNHCM Chi nhánh Thành phố Hồ Chí Minh
        8606 PGDHCM1 Phòng giao dịch Bến Nghé
        8607 PGDHCM2 Phòng giao dịch Thủ Đức
      8535 CNTB Chi nhánh Thái Bình
      8536 CNTN Chi nhánh Thái Nguyên
      8537 CNTH Chi nhánh Thanh Hóa
      8538 CNTG Chi nhánh Tiền Giang
      8539 CNVL Chi nhánh Vĩnh Long
      8540 CNVP Chi nhánh Vĩnh Phúc
  24 CTTV Các công ty thành viên
    2401 BH Công ty Bảo hiểm Orsa
    2402 QLTS Công ty Quản lý tài sản Orsa
    2403 CK Công ty Chứng khoán Orsa
`

/** Every unit comes before the units below it. */
export const units: readonly Unit[] = readTree(tree)

const unitsById = new Map(units.map((unit) => [unit.id, unit]))

export const findUnit = (id: number) => unitsById.get(id)

export const isWithin = (unit: Unit, path: string) => `${unit.path}/`.startsWith(`${path}/`)

function readTree(text: string) {
  const found: Unit[] = []
  const above: (Unit & { children: Unit[] })[] = []
  for (const [, indent = '', id, abbreviation = '', name = ''] of text.matchAll(/^( *)(\d+) (\S+) (.+)$/gm)) {
    const level = indent.length / 2
    const parent = above[level - 1]
    const unit = {
      id: Number(id),
      name,
      abbreviation,
      parent,
      children: [],
      path: `${parent?.path ?? ''}/${id}`,
      pathName: parent ? `${name} - ${parent.pathName}` : name,
    }
    parent?.children.push(unit)
    above[level] = unit
    found.push(unit)
  }
  return found
}
