import { RemoteCaRepository, userCertificates } from '../../services/certificates/RemoteCaRepository'
import { send } from '../../ui_kit/busy/send'
import { translate } from '../../ui_kit/texts/LanguageController'
import { reasonOrUsual } from './sendStep'

/** Returns true if the change was made. */
export async function makeDefault(certificateNumber: string) {
  const repository = new RemoteCaRepository()
  const update = () => repository.updateDefaultCertificate(certificateNumber)
  const { isDone } = await send(certificateNumber, update, {
    success: translate('update_cert_default_success'),
    failure: reasonOrUsual,
    async isDone(signal) {
      const { all } = await repository.getCertificates(signal)
      return all.some((each) => each.certificateNumber === certificateNumber && each.isDefault)
    },
    changed: () => void userCertificates().load(),
    about: certificateNumber,
  })
  return isDone
}
