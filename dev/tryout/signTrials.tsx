import { DigitalSignBodyParams } from '../../src/services/sign/DigitalSignBodyParams'
import type { ListToSign } from '../../src/shared/signlists/TextsToSign'
import type { TextToOpen } from '../../src/shared/signtext/TextToOpen'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'

/** Texts to sign. `type` and `subType` name the list in which the signer or author finds the text. */
const texts: readonly TextToOpen[] = [
  { textId: 9011, type: 1, subType: -10 },
  { textId: 9012, type: 1, subType: -10 },
  { textId: 9013, type: 0, subType: 1 },
  { textId: 9014, type: 0, subType: 1 },
  { textId: 9015, type: 1, subType: -10 },
]

const list: ListToSign = {
  search: new DigitalSignBodyParams({
    tabId: 7,
    states: [-10],
    priorities: [-1],
    fromDate: '2025-12-11',
    toDate: '2026-03-11',
  }),
  count: 12,
  hasGrown: async () => false,
}

export const signTrials = {
  ...Object.fromEntries(
    texts.map((text) => [`Sign ${text.textId}`, () => void navigation.openDetail('/DetailSignScreen', text)]),
  ),
  'Reject a whole list': () => navigation.showNamed('SignDialog', { ...list, isReject: true }),
}
