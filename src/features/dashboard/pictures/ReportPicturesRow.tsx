import { ChevronRight, Images } from 'lucide-react'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './ReportPicturesRow.module.css'

/** The button on the home page that opens the report pictures. */
export function ReportPicturesRow() {
  const t = useTexts()
  return (
    <button type="button" className={styles.row} onClick={() => navigation.open('/DashboardScreen')}>
      <Images size={24} aria-hidden />
      <span>{t('report_pictures')}</span>
      <ChevronRight size={20} aria-hidden />
    </button>
  )
}
