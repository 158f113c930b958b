import type { ReactNode } from 'react'
import { Chart } from '../../../src/ui_kit/charts/Chart'
import { Legend } from '../../../src/ui_kit/charts/Legend'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longText } from '../samples'
import type { Group } from '../table'

const [read, unread] = [
  { label: 'Đã đọc', color: 'var(--brand)' },
  { label: 'Chưa đọc', color: 'var(--orange-53)' },
]
const figures = [12, 20, 7, 0, 25, 18]

const categories = (length: number) =>
  Array.from({ length }, (_, month) => ({
    name: `T${month + 1}`,
    columns: [
      { ...read, value: figures[month % 6] ?? 0, onTap: () => showToast(`Tháng ${month + 1}`) },
      { ...unread, value: figures[(month + 2) % 6] ?? 0 },
    ],
  }))

export const charts: Group = {
  Chart: {
    'columns and a line': (
      <Box>
        <Chart
          label="Văn bản"
          categories={categories(6)}
          interval={5}
          lines={[{ label: 'Đúng hạn', color: 'var(--red-50b)', values: [80, 95, null, 60, 70, 100] }]}
        />
      </Box>
    ),
    'stacked, wider than its place': (
      <Box>
        <Chart label="Văn bản" categories={categories(24)} interval={10} isStacked categoryWidth={40} />
      </Box>
    ),
    empty: (
      <Box>
        <Chart label="Văn bản" categories={[{ name: 'Không có dữ liệu' }]} interval={1} />
      </Box>
    ),
  },
  Legend: {
    filled: <Legend entries={[read, { ...unread, figure: '35%' }]} />,
    'very long text': <Legend entries={[{ ...read, label: longText, figure: 1200 }, unread]} />,
  },
}

/** Gives a chart its height, because charts fill their parent element. */
function Box({ children }: { children: ReactNode }) {
  return <div style={{ height: 200 }}>{children}</div>
}
