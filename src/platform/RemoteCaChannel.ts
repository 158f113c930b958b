/**
 * The component of the Viettel authority, which agrees to signatures with a key of its own. A browser has none; an
 * application that this one is installed with brings it as `viettelCa`.
 */
export const RemoteCaChannel = {
  isAvailable: async () => (await component()) !== null,

  /** Under which the authority knows this device; "" without a component, or when it doesn't say. */
  async getDevice() {
    const device = await (await component())?.getDevice().catch(() => '')
    return device ?? ''
  },

  /** Each asks the person itself, and takes as long as they do. */
  registerDevice: async (request: CaRequest) => (await component())?.registerDevice(request) ?? absent,
  requestAuthen: async (request: CaSignRequest) => (await component())?.requestAuthen(request) ?? absent,
}

export interface CaComponent {
  getDevice(): Promise<string>
  registerDevice(request: CaRequest): Promise<CaCertificateEntry>
  requestAuthen(request: CaSignRequest): Promise<CaCertificateEntry>
}

export interface CaRequest {
  /** What opens the authority. */
  readonly token: string
  readonly userId: string
  /** "0" for a face, "1" for a finger, "2" for neither. */
  readonly biometricApiType: '0' | '1' | '2'
}

interface CaSignRequest extends CaRequest {
  readonly request: string
  readonly transactionID: string
  readonly hashAlgorithm: string
}

/** What the component answers, in its own words. */
export interface CaCertificateEntry {
  /** "true" when it was done. */
  readonly resultType?: string
  readonly Code?: string
  readonly responseErrorMessage?: string
}

const absent: CaCertificateEntry = {}

async function component(): Promise<CaComponent | null> {
  if (import.meta.env.DEV) return (await import('./practiceCa')).practiceCa
  return (globalThis as { viettelCa?: CaComponent }).viettelCa ?? null
}
