import { useState } from 'react'
import { useController, useControllerState } from '../../../src/state/hooks'
import { Countdown } from '../../../src/ui_kit/codes/Countdown'
import { OtpDigitBoxes } from '../../../src/ui_kit/codes/OtpDigitBoxes'
import { PinCodeField } from '../../../src/ui_kit/codes/PinCodeField'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import type { Group } from '../table'

export const codes: Group = {
  OtpDigitBoxes: {
    empty: <OtpDigitBoxes onChange={showToast} />,
  },
  PinCodeField: {
    empty: <Pin start="" />,
    filled: <Pin start="123456" />,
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
