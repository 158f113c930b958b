// The names by which documents are classified. The id of a name is its place in the list, from 1 on.

export const documentTypeNames = ['Công văn', 'Quyết định', 'Tờ trình', 'Thông báo', 'Hợp đồng']
export const areaNames = ['Tín dụng', 'Nhân sự', 'Công nghệ thông tin', 'Tài chính', 'Pháp chế']
export const priorityNames = ['Thường', 'Khẩn', 'Thượng khẩn', 'Hỏa tốc', 'Hỏa tốc hẹn giờ']
export const securityNames = ['Thường', 'Mật', 'Tối mật']
export const organGroupNames = ['Ban Điều hành', 'Khối Hội sở', 'Chi nhánh']
export const textGroupNames = ['Tờ trình', 'Quyết định', 'Công văn']
