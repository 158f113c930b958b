import { freshFile } from '../../platform/freshFile'
import { useControllerState } from '../../state/hooks'
import { StateController } from '../../state/StateController'
import { AppLocalizations } from './AppLocalizations'
import type { TextKey } from './keys'

export type LanguageCode = 'vi' | 'en'

/**
 * The language of the application. Another language is shown only when its file is loaded, so that no text is ever
 * missing.
 */
export class LanguageController extends StateController<LanguageState> {
  constructor(private readonly load: (code: LanguageCode) => Promise<AppLocalizations> = loadLanguageFile) {
    super(stateOf(new AppLocalizations('vi', {})))
  }

  languageChanged = this.latest(async (signal, code: LanguageCode) => {
    const texts = await this.load(code)
    if (signal.aborted) return
    // All languages of one version have the same keys. If some are missing, the file belongs to another version.
    if (!texts.covers(this.#texts)) throw new Error(`The texts for "${code}" are those of another version`)
    this.textsCame(texts)
  })

  textsCame(texts: AppLocalizations) {
    this.#texts = texts
    this.emit(stateOf(texts))
  }
  #texts = new AppLocalizations('vi', {})
}

export const language = new LanguageController()

/** Returns a text. Use this in controllers and other code outside of components. */
export const translate = (key: TextKey) => language.state.translate(key)

/**
 * Use this in components: `const t = useTexts()`, then `t('accept')`. They are drawn again when the language changes.
 */
export const useTexts = () => useControllerState(language).translate

interface LanguageState {
  readonly code: LanguageCode
  readonly isVi: boolean
  readonly translate: (key: TextKey) => string
  /** Finds the text for a key that isn't written in the code, but comes with data. */
  readonly lookup: (key: string) => string | undefined
}

function stateOf(texts: AppLocalizations): LanguageState {
  return {
    code: texts.locale as LanguageCode,
    isVi: texts.locale === 'vi',
    translate: (key) => texts.translate(key),
    lookup: (key) => texts.lookup(key),
  }
}

async function loadLanguageFile(code: LanguageCode) {
  const { reply, text } = await freshFile(`assets/languages/${code}.json`)
  if (!reply.ok) throw new Error(`The texts for "${code}" did not come (${reply.status})`)
  return new AppLocalizations(code, JSON.parse(text))
}
