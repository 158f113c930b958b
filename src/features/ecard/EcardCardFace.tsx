import { Globe, type LucideIcon, Mail, MapPin, Phone, Smartphone } from 'lucide-react'
import { openLink } from '../../platform/links'
import { EcardEmployee } from '../../services/ecard/EcardReply'
import { useControllerState } from '../../state/hooks'
import { logoPath } from '../../ui_kit/look/logoPath'
import { language, useTexts } from '../../ui_kit/texts/LanguageController'
import { LanguageSwitch } from '../../ui_kit/texts/LanguageSwitch'
import { showStatusToast } from '../../ui_kit/toasts/toasts'
import styles from './EcardCardFace.module.css'
import type { EcardController } from './EcardController'
import { EcardQrView } from './EcardQrView'

/**
 * The card itself, in the language of the application. People can change the language for the person they are meeting.
 */
export function EcardCardFace({ card, hidePhone }: { card: EcardController; hidePhone: boolean }) {
  const t = useTexts()
  const { isVi } = useControllerState(language)
  const { data } = useControllerState(card)
  const person = data.ecard?.employee ?? new EcardEmployee()
  const [name, title, unit] = isVi
    ? [person.hoTen, person.chucDanh, person.tenDonvi]
    : [person.hoTenEn, person.chucDanhEn, person.tenDonviEn]
  return (
    <article className={styles.card}>
      <header>
        <strong>
          <img src={logoPath} alt="" />
          ORSA
        </strong>
        <LanguageSwitch />
      </header>
      <h2>{name.trim()}</h2>
      <p>{title.trim()}</p>
      <p>{t('orsabank')}</p>
      <p>{unit.trim()}</p>
      <EcardQrView content={hidePhone ? data.urlHiddenPhone : data.url} countdown={card.countdown} />
      <section>
        <h3>{t('contact_info')}</h3>
        <ul>
          {contactRows(person, { isVi, hidePhone, extension: t('extension') })
            .filter(({ text }) => text.trim())
            .map(({ key, icon: Icon, text }) => (
              <li key={key}>
                <Icon size={20} aria-hidden />
                {key === 'website' ? (
                  <button type="button" onClick={() => open(text.trim(), t('error_unknown'))}>
                    {text.trim()}
                  </button>
                ) : (
                  text.trim()
                )}
              </li>
            ))}
        </ul>
      </section>
    </article>
  )
}

const contactRows = (
  person: EcardEmployee,
  { isVi, hidePhone, extension }: { isVi: boolean; hidePhone: boolean; extension: string },
): readonly { key: string; icon: LucideIcon; text: string }[] => [
  { key: 'mobile', icon: Smartphone, text: hidePhone ? '' : person.soDienThoai },
  { key: 'office', icon: Phone, text: officeNumber(person, extension) },
  { key: 'email', icon: Mail, text: person.email },
  { key: 'address', icon: MapPin, text: isVi ? person.diaChi : person.diaChiEn },
  { key: 'website', icon: Globe, text: person.urlWebsite },
]

/** An extension is only shown together with an office number. */
function officeNumber({ soDienThoaiToChuc, soMayLe }: EcardEmployee, extension: string) {
  if (!soDienThoaiToChuc.trim() || !soMayLe.trim()) return soDienThoaiToChuc
  return `${soDienThoaiToChuc} - ${extension}: ${soMayLe}`
}

function open(address: string, failure: string) {
  if (!openLink(address)) showStatusToast('error', failure)
}
