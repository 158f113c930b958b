import { inTime, patience } from '../../platform/inTime'
import { Prefs } from '../../platform/Prefs'
import { fitLook, turnsIn, windowSize } from '../../ui_kit/look/layout'
import { rememberElements } from './foreignElements'
import { holdPresses } from './heldPress'

// Stands in index.html itself, behind the sign-in page in each language. People see that page and type while the
// application is still on the way, which then takes it over as it is.

const language = Prefs.isVietnamese() ? 'vi' : 'en'
document.documentElement.lang = language
for (const href of ['lib/configuration/.env', `assets/languages/${language}.json`]) {
  const link = document.createElement('link')
  Object.assign(link, { rel: 'preload', as: 'fetch', crossOrigin: 'anonymous', href })
  document.head.append(link)
}

const size = windowSize()
// A page that must be turned, or filled from a link, is left to the application, as long as that comes.
if (turnsIn(size) === 0 && location.search === '') {
  window.firstSize = size
  showPage()
  // The script keeps a slow phone busy for a while, so the page is drawn first.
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

/** Slow lines get twice as long as for anything later. */
function startApplication() {
  const script = document.querySelector<HTMLLinkElement>('link[rel="modulepreload"]')
  return inTime(import(/* @vite-ignore */ script?.href ?? ''), 2 * patience)
}
