import { useState } from 'react'
import { formatDate } from '../../../src/models/dates'
import { PopupDialog } from '../../../src/ui_kit/dialogs/PopupDialog'
import { navigation } from '../../../src/ui_kit/navigator/NavigationService'
import { DateTimeWheels } from '../../../src/ui_kit/times/DateTimeWheels'
import { DateWheelPicker } from '../../../src/ui_kit/times/DateWheelPicker'
import { TimeRangePicker } from '../../../src/ui_kit/times/TimeRangePicker'
import type { TimeRange } from '../../../src/ui_kit/times/timeRanges'
import { WheelColumns } from '../../../src/ui_kit/times/WheelColumns'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import type { Group } from '../table'

const day = new Date(2024, 2, 5)
const taken = [{ startTime: '2024-03-05T09:00:00', endTime: '2024-03-05T10:00:00' }]

export const times: Group = {
  TimeRangePicker: {
    filled: async () => {
      const range = await navigation.show<TimeRange>((close) => (
        <PopupDialog label="Giờ họp">
          <TimeRangePicker
            day={day}
            start={new Date(2024, 2, 5, 9, 0)}
            end={new Date(2024, 2, 5, 9, 29)}
            taken={taken}
            onClose={close}
          />
        </PopupDialog>
      ))
      if (range) showToast(range.map((time) => formatDate('HH:mm', time)).join(' - '))
    },
  },
  DateWheelPicker: {
    filled: (
      <DateWheelPicker
        startDate={new Date(2024, 0, 31)}
        firstYear={2010}
        lastYear={2030}
        onPicked={(date) => showToast(formatDate('dd/MM/yyyy', date))}
      />
    ),
  },
  DateTimeWheels: {
    'day and time': (
      <DateTimeWheels
        mode="dateAndTime"
        startDate={new Date(2024, 2, 5, 9, 30)}
        onPicked={(date) => showToast(formatDate('HH:mm dd/MM/yyyy', date))}
      />
    ),
  },
  WheelColumns: {
    'in two steps': <Places />,
  },
}

function Places() {
  const [chosen, setChosen] = useState<readonly number[]>([0, 1])
  return <WheelColumns options={places} chosen={chosen} onChosen={setChosen} />
}

const places = Object.entries({
  'Hà Nội': ['Ba Đình', 'Hoàn Kiếm'],
  'Đà Nẵng': ['Hải Châu', 'Thanh Khê', 'Sơn Trà'],
}).map(([label, districts]) => ({ label, options: districts.map((label) => ({ label, options: [] })) }))
