import { Tabs } from '@base-ui/react/tabs'
import { useState } from 'react'
import { ButtonPair } from '../buttons/ButtonPair'
import { DialogFooter } from '../dialogs/DialogFooter'
import { useBackStep } from '../navigator/useBackStep'
import { TabStrip } from '../tabs/TabStrip'
import { translate, useTexts } from '../texts/LanguageController'
import { showStatusToast } from '../toasts/toasts'
import styles from './TimeRangePicker.module.css'
import { clashes, slotOf, type TakenRange, type TimeRange, timeOn } from './timeRanges'
import { Wheel } from './Wheel'

/**
 * Asks for a period on `day`: first its start, then its end, in half hours.
 *
 *   const range = await navigation.show<TimeRange>((close) => (
 *     <PopupDialog label={t('time')}>
 *       <TimeRangePicker day={day} taken={room.meetingTimes} onClose={close} />
 *     </PopupDialog>
 *   ))
 */
export function TimeRangePicker({ day, start, end, taken = [], onClose }: TimeRangePickerProps) {
  const t = useTexts()
  const [step, setStep] = useState<Step>('start_time')
  const [slots, setSlots] = useState({
    start_time: start ? slotOf(start) : 0,
    end_time: end ? slotOf(end) : 0,
  })
  const slot = slots[step]
  const isStart = step === 'start_time'
  useBackStep(!isStart, () => setStep('start_time'))
  const turnTo = (next: number) => setSlots({ ...slots, [step]: next })
  const goTo = (next: Step) => {
    // The end begins at the start time, so that nobody has to turn through the whole day again.
    if (next === 'end_time') setSlots({ ...slots, end_time: Math.max(slots.start_time, slots.end_time) })
    setStep(next)
  }

  const confirm = () => {
    const range = [timeOn(day, slots.start_time), timeOn(day, slots.end_time)] as const
    const problem = problemOf(range, taken)
    if (problem) showStatusToast('error', translate(problem))
    else onClose(range)
  }

  return (
    <Tabs.Root value={step} onValueChange={goTo} className={styles.picker}>
      <TabStrip tabs={steps.map((each) => ({ value: each, label: t(each) }))} />
      <Tabs.Panel key={step} ref={isStart ? undefined : takeFocus} value={step} className={styles.wheels}>
        <Wheel
          label={t('hour')}
          options={hours}
          value={Math.floor(slot / 2)}
          onTurned={(hour) => turnTo(hour * 2 + (slot % 2))}
        />
        <Wheel
          label={t('minute')}
          options={halves}
          value={slot % 2}
          onTurned={(half) => turnTo(slot - (slot % 2) + half)}
        />
      </Tabs.Panel>
      <DialogFooter>
        <ButtonPair
          cancelLabel={t(isStart ? 'cancel' : 'back')}
          confirmLabel={t(isStart ? 'continue' : 'confirm')}
          onCancel={() => (isStart ? onClose() : setStep('start_time'))}
          onConfirm={() => (isStart ? goTo('end_time') : confirm())}
        />
      </DialogFooter>
    </Tabs.Root>
  )
}

/**
 * Puts the focus on the new wheels. The button stays in its place, so screen readers wouldn't tell that the wheels have
 * changed.
 */
const takeFocus = (panel: HTMLElement | null) => panel?.focus({ preventScroll: true })

function problemOf(range: TimeRange, taken: readonly TakenRange[]) {
  if (range[0] >= range[1]) return 'selected_time_in_valid'
  return clashes(range, taken) ? 'selected_time_exists' : undefined
}

const steps = ['start_time', 'end_time'] as const
type Step = (typeof steps)[number]

const hours = Array.from({ length: 24 }, (_, hour) => ({ value: hour, label: String(hour).padStart(2, '0') }))
const halves = [
  { value: 0, label: '00' },
  { value: 1, label: '30' },
]

interface TimeRangePickerProps {
  day: Date
  start?: Date | null
  end?: Date | null
  taken?: readonly TakenRange[]
  /** Called without a range if the person cancelled. */
  onClose(range?: TimeRange): void
}
