import { useState } from 'react'
import { useController, useControllerState } from '../../../src/state/hooks'
import { Countdown } from '../../../src/ui_kit/codes/Countdown'
import { PinCodeField } from '../../../src/ui_kit/codes/PinCodeField'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import type { Group } from '../table'
import { typeInto } from '../typeInto'

export const codes: Group = {
  PinCodeField: {
    empty: <Pin start="" />,
    filled: <Pin start="123456" />,
    'filled a second time': typeInto(<Pin start="123456" />, '129456'),
  },
  Countdown: {
    filled: <Seconds />,
  },
}

function Pin({ start }: { start: string }) {
  const [code, setCode] = useState(start)
  return <PinCodeField code={code} onChange={setCode} onCompleted={showToast} />
}

function Seconds() {
  const countdown = useController(
    () => new Countdown(),
    (started) => started.start(180),
  )
  return <p>{useControllerState(countdown).secondsLeft} giây</p>
}
