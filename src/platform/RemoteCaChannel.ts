/**
 * The component of the Viettel authority, which confirms signatures with its own key. Browsers don't have it. If
 * another application shows these pages, it can provide the component as `window.viettelCa`.
 */
export const RemoteCaChannel = {
  isAvailable: async () => (await component()) !== null,

  /** The authority's id for this device. "" without a component, or if it doesn't answer. */
  async getDevice() {
    const device = await (await component())?.getDevice().catch(() => '')
    return device ?? ''
  },

  /** These calls ask the person to confirm, and wait for the answer. */
  registerDevice: async (request: CaRequest) => (await component())?.registerDevice(request) ?? absent,
  requestAuthen: async (request: CaSignRequest) => (await component())?.requestAuthen(request) ?? absent,
}

export interface CaComponent {
  getDevice(): Promise<string>
  registerDevice(request: CaRequest): Promise<CaCertificateEntry>
  requestAuthen(request: CaSignRequest): Promise<CaCertificateEntry>
}

export interface CaRequest {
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

/** The answer of the component. These names are the component's own. */
export interface CaCertificateEntry {
  /** "true" after a success. */
  readonly resultType?: string
  readonly Code?: string
  readonly responseErrorMessage?: string
}

const absent: CaCertificateEntry = {}

async function component(): Promise<CaComponent | null> {
  if (import.meta.env.DEV) return (await import('./practiceCa')).practiceCa
  return (globalThis as { viettelCa?: CaComponent }).viettelCa ?? null
}
