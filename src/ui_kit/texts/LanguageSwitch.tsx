import { Prefs } from '../../platform/Prefs'
import { useControllerState } from '../../state/hooks'
import { iconAssetPath } from '../look/iconAssetPath'
import { showLoadFailed } from '../navigator/showLoadFailed'
import { type LanguageCode, language } from './LanguageController'
import styles from './LanguageSwitch.module.css'

export function LanguageSwitch() {
  const { code, translate: t } = useControllerState(language)
  return (
    <fieldset className={styles.switch} aria-label={t('choose_language')}>
      {options.map((option) => (
        <button
          key={option.code}
          type="button"
          aria-pressed={option.code === code}
          onClick={() => choose(option.code)}
        >
          <img src={iconAssetPath(option.flag)} alt="" />
          {option.label}
        </button>
      ))}
    </fieldset>
  )
}

const options: readonly { code: LanguageCode; label: string; flag: string }[] = [
  { code: 'vi', label: 'VI', flag: 'ic_vn.png' },
  { code: 'en', label: 'ENG', flag: 'ic_eng.png' },
]

async function choose(code: LanguageCode) {
  try {
    await language.languageChanged(code)
    // After two quick taps, the language of the later one is shown and stored.
    Prefs.setBool('isVi', language.state.isVi)
  } catch {
    void showLoadFailed()
  }
}
