import { BadgeCheck, FilePlus2, RefreshCw, Smartphone, Stamp } from 'lucide-react'
import { UserRoles } from '../../../models/enumerations'
import { userCertificates } from '../../../services/certificates/RemoteCaRepository'
import type { UserCaCertificates, UserCertModel } from '../../../services/certificates/UserCaCertificates'
import { Authority } from '../../../shared/certificates/Authority'
import { cloudDevice } from '../../../shared/certificates/cloudDevice'
import { SessionStore } from '../../../state/Session'
import type { Action } from '../../../ui_kit/actions/Action'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { isTabletLayout } from '../../../ui_kit/look/layout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast, showToast } from '../../../ui_kit/toasts/toasts'
import { registerCloudDevice } from '../cloud/cloudDeviceFlow'
import { mostDevices } from '../intrustDevices'
import { activateCertificate } from '../keys/activateCertificate'
import { registerDevice } from '../keys/registerDevice'
import { eligibleSeals, setUpSeal } from '../keys/setUpSeal'
import { isReady } from '../thisDevice'
import type { CertificateSettingsController } from './CertificateSettingsController'
import { refreshCloudCertificate } from './refreshCloudCertificate'

/** Only clerks have the tab with the seals. */
export const authorityTabs = () =>
  tabs.filter(({ id }) => id !== Authority.seals || SessionStore.current.user.hasAnyRole([UserRoles.vt]))

const tabs: readonly AuthorityTab[] = [
  { id: Authority.bank, label: 'Orsa CA', certificatesIn: (all) => all.orsaCaCertificates },
  {
    id: Authority.cloud,
    label: 'Viettel Cloud CA',
    certificatesIn: (all) => all.cloudCaSummary.certificates,
  },
  { id: Authority.intrust, label: 'Intrust CA', certificatesIn: (all) => all.intrustCaCertificates },
  { id: Authority.seals, label: 'Dấu điện tử', certificatesIn: () => [] },
]

interface AuthorityTab {
  readonly id: Authority
  /** Not translated, because it is a name. */
  readonly label: string
  certificatesIn(all: UserCaCertificates): readonly UserCertModel[]
}

/** The open tab. Its actions depend on these values. */
interface OpenTab {
  readonly tab: Authority
  /** How many certificates the tab shows. */
  readonly count: number
  readonly settings: CertificateSettingsController
}

/** Whether the tab has the actions of Intrust. Intrust serves only the bank's own staff. */
const isOfIntrust = ({ tab }: OpenTab) =>
  tab === Authority.intrust && SessionStore.current.accountType === 'bank'

/** Most actions reload everything afterwards, because even an interrupted one may have changed something. */
export const tabActions: readonly Action<OpenTab>[] = [
  {
    key: 'registerCertificate',
    label: 'register_certificate',
    icon: FilePlus2,
    look: 'filled',
    when: (open) => open.tab === Authority.bank || (isOfIntrust(open) && open.count === 0),
    async run({ tab, settings }) {
      if (tab === Authority.intrust && !(await isReady('set_up_check_for_certificate'))) return
      const eCertType = tab === Authority.bank ? 'OrsaCA' : 'intrustCA'
      await navigation.openDetail('/CertificateImageScreen', { eCertType })
      await settings.loadRequested()
    },
  },
  {
    key: 'registerDevice',
    label: 'register_device',
    icon: Smartphone,
    look: 'outlined',
    when: (open) => isOfIntrust(open) && open.count > 0,
    async run({ settings }) {
      if (!(await isReady('set_up_check_for_certificate'))) return
      if (await registerDevice()) showToast(translate('register_device_success'), 'top')
      await settings.loadRequested()
    },
  },
  {
    key: 'activate',
    label: 'active_cert_intrust_ca',
    icon: BadgeCheck,
    look: 'outlined',
    when: isOfIntrust,
    async run({ settings }) {
      if (!(await isReady('set_up_check_for_certificate'))) return
      if (await activateCertificate()) showToast(translate('notify_success_register_cert'), 'top')
      await settings.loadRequested()
    },
  },
  {
    key: 'registerCloudDevice',
    label: 'register_device',
    icon: Smartphone,
    look: 'outlined',
    when: ({ tab }) => tab === Authority.cloud,
    run: registerWithCloud,
  },
  {
    key: 'refresh',
    label: 'update_certificate',
    icon: RefreshCw,
    look: 'filled',
    when: ({ tab }) => tab === Authority.cloud,
    run: refreshCloudCertificate,
  },
  {
    key: 'setUpSeal',
    label: 'set_up_seal',
    icon: Stamp,
    look: 'filled',
    when: ({ tab }) => tab === Authority.seals,
    async run({ settings }) {
      if (isTabletLayout() && !(await isReady('set_up_check_for_device'))) return
      const seals = await lookUp(() => settings.seals.get(), translate('error_data'))
      if (!seals) return
      const eligible = eligibleSeals(seals)
      if (eligible.length === 0) return showStatusToast('error', translate('no_seal_to_set_up'))
      await setUpSeal(eligible)
      await settings.loadRequested()
    },
  },
]

async function registerWithCloud() {
  const device = await lookUp(() => cloudDevice().get(), translate('error_data'))
  if (!device) return
  const { value: certificates } = userCertificates().state
  if ((certificates?.cloudCaSummary.devices.length ?? 0) >= mostDevices) {
    return showStatusToast('error', translate('over_device_number'))
  }
  if (device.state === 'registedAndActive') {
    return showStatusToast('error', translate('device_registered_viettel'))
  }
  await registerCloudDevice()
}
