import { renderToString } from 'react-dom/server'
import { LoginScreen } from '../../signin/LoginScreen'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { AppLocalizations, type TextGroup } from '../../ui_kit/texts/AppLocalizations'
import { language } from '../../ui_kit/texts/LanguageController'
import { RootView } from '../RootView'

/** Returns the HTML of the sign-in page. The build puts it into index.html. */
export async function drawFirstPage(code: string, texts: TextGroup) {
  language.textsCame(new AppLocalizations(code, texts))
  navigation.register({ '/LoginScreen': () => LoginScreen })
  await navigation.resetTo('/LoginScreen')
  // React adds links that load the pictures early. Remove them, because the pictures themselves follow at once.
  return renderToString(<RootView />).replaceAll(/<link rel="preload"[^>]*>/g, '')
}
