import { chance } from './random'
import type { ReportPicture } from './reportPictures'

/** Draws a page of figures: result and plan, the last periods, and the best branches. Returns a data URI. */
export function drawReport({ id, level, group, type, region, date }: ReportPicture) {
  const { below } = chance('report picture', id)
  const plan = 800 + below(900)
  const results = Array.from({ length: 6 }, () => Math.round(plan * (0.7 + below(45) / 100)))
  const result = results.at(-1) ?? 0
  const unit = type.name === 'Khách hàng mới' ? 'khách hàng' : 'tỷ đồng'
  const branches = ['Hà Nội', 'Đà Nẵng', 'Hải Phòng', 'Cần Thơ', 'Đồng Nai'].map((name, index) => ({
    name,
    share: 96 - index * 13 - below(8),
  }))

  const figures = [
    ['Thực hiện', result],
    ['Kế hoạch', plan],
    ['Hoàn thành', `${Math.round((100 * result) / plan)}%`],
  ].map(
    ([name, figure], index) => `
      <rect x="${40 + index * 280}" y="210" width="260" height="150" rx="16" fill="#fff"/>
      <text x="${64 + index * 280}" y="256" font-size="24" fill="#53586d">${name}</text>
      <text x="${64 + index * 280}" y="326" font-size="54" font-weight="700" fill="#141ed2">${figure}</text>`,
  )
  const columns = results.map((value, index) => {
    const height = Math.round((value / Math.max(...results)) * 200)
    const [x, y] = [84 + index * 128, 700 - height]
    const colour = index === results.length - 1 ? '#141ed2' : '#86c6fe'
    return `
      <rect x="${x}" y="${y}" width="84" height="${height}" rx="8" fill="${colour}"/>
      <text x="${x + 42}" y="${y - 14}" font-size="24" text-anchor="middle" fill="#151132">${value}</text>
      <text x="${x + 42}" y="734" font-size="22" text-anchor="middle" fill="#53586d">Kỳ ${index + 1}</text>`
  })
  const rows = branches.map(
    ({ name, share }, index) => `
      <text x="64" y="${888 + index * 56}" font-size="26" fill="#151132">${name}</text>
      <rect x="250" y="${866 + index * 56}" width="${share * 5}" height="28" rx="6" fill="#5cd7a6"/>
      <text x="836" y="${888 + index * 56}" font-size="26" text-anchor="end" fill="#151132">${share}%</text>`,
  )
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="900" height="1200" font-family="Be Vietnam Pro, Liberation Sans, sans-serif">
    <rect width="900" height="1200" fill="#f3f3fc"/>
    <rect width="900" height="170" fill="#141ed2"/>
    <text x="40" y="76" font-size="46" font-weight="700" fill="#fff">${type.name}</text>
    <text x="40" y="128" font-size="26" fill="#fff">${group.groupName} ${date} · ${region} · ${level.name}</text>
    ${figures.join('')}
    <rect x="40" y="390" width="820" height="370" rx="16" fill="#fff"/>
    <text x="64" y="436" font-size="26" font-weight="700" fill="#151132">Sáu kỳ gần nhất (${unit})</text>
    ${columns.join('')}
    <rect x="40" y="790" width="820" height="360" rx="16" fill="#fff"/>
    <text x="64" y="836" font-size="26" font-weight="700" fill="#151132">Tỷ lệ hoàn thành của các chi nhánh dẫn đầu</text>
    ${rows.join('')}
  </svg>`
  return `data:image/svg+xml;base64,${Buffer.from(svg).toString('base64')}`
}
