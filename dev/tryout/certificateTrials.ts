import { keepPracticeTraits, practiceDevice } from '../../src/platform/practiceDevice'
import { SessionStore } from '../../src/state/Session'
import { practise } from './practise'

export const certificateTrials = {
  /** Gives the device a finger sensor and the component of the Viettel authority. The next tap removes both. */
  'A device that signs, or not': () => {
    keepPracticeTraits(
      practiceDevice.viettelDeviceId ? {} : { enrolledBiometrics: ['strong'], viettelDeviceId: 'VT-1' },
    )
    location.reload()
  },
  'Sign on the web': () => beginElsewhere('sign'),
  'Seal on the web': () => beginElsewhere('seal'),
  'Sign with Viettel on the web': () => beginElsewhere('cloud'),
}

const beginElsewhere = (kind: 'sign' | 'seal' | 'cloud') =>
  practise('verification', { userName: SessionStore.current.userName, kind })
