import { requestEarly } from '../../platform/freshFile'
import { inTime, patience } from '../../platform/inTime'
import { Prefs } from '../../platform/Prefs'
import { fitLook, turnsIn, windowSize } from '../../ui_kit/look/layout'
import { rememberElements } from './foreignElements'
import { holdPresses } from './heldPress'

// index.html contains this script and the sign-in page in each language. The script shows the page in the person's
// language, so that people can type while the application is still loading. Then the application takes over the page,
// with everything that they have typed.

const language = Prefs.isVietnamese() ? 'vi' : 'en'
document.documentElement.lang = language
for (const path of ['lib/configuration/.env', `assets/languages/${language}.json`]) requestEarly(path)

const size = windowSize()
// If the page has to be rotated, or filled in from a link, wait until the application draws it. The page from
// index.html is then only shown if the application can't be loaded.
if (turnsIn(size) === 0 && location.search === '') {
  window.firstSize = size
  showPage()
  // Draws the page first, because the script keeps a slow phone busy for a while.
  requestAnimationFrame(() => setTimeout(startApplication))
} else {
  void startApplication()
}
holdPresses(showPage)

function showPage() {
  const root = document.getElementById('root')
  if (!root || root.hasChildNodes()) return
  fitLook(size)
  root.append(document.querySelector<HTMLTemplateElement>(`template[lang="${language}"]`)?.content ?? '')
  rememberElements(root)
  document.querySelector('input')?.setAttribute('value', Prefs.getLastAccount())
}

/** Allows twice the usual time for loading the application, because of slow connections. */
function startApplication() {
  const script = document.querySelector<HTMLLinkElement>('link[rel="modulepreload"]')
  return inTime(import(/* @vite-ignore */ script?.href ?? ''), 2 * patience)
}
