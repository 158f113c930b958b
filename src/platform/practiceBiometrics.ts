import type { BiometricService } from './biometrics'
import { practiceDevice } from './practiceDevice'

const { enrolledBiometrics, passesBiometricCheck, keyStore } = practiceDevice

export const practiceBiometrics: BiometricService | null = enrolledBiometrics && {
  enrolledClasses: async () => enrolledBiometrics,
  authenticate: async () => passesBiometricCheck,
  unlock: async (key) => (passesBiometricCheck && (await keyStore.read(key))) || null,
  has: async (key) => (await keyStore.read(key)) !== '',
  write: (key, text) => keyStore.write(key, text),
  delete: (key) => keyStore.delete(key),
}
