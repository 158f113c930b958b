import type { BiometricService } from './biometrics'
import { practiceDevice } from './practiceDevice'

const { enrolledBiometrics, passesBiometricCheck, keyStore } = practiceDevice

export const practiceBiometrics: BiometricService | null = enrolledBiometrics && {
  enrolledClasses: async () => enrolledBiometrics,
  keepsTexts: async () => true,
  authenticate: async () => passesBiometricCheck,
  unlock: async (person) => (passesBiometricCheck && (await keyStore.read(person))) || null,
  has: async (person) => (await keyStore.read(person)) !== '',
  write: (person, text) => keyStore.write(person, text),
  delete: (person) => keyStore.delete(person),
}
