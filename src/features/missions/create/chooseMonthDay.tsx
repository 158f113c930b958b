import { DialogTitleBar } from '../../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../../ui_kit/dialogs/PopupDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate } from '../../../ui_kit/texts/LanguageController'
import styles from './chooseMonthDay.module.css'

export const chooseMonthDay = (chosen: number | null) =>
  navigation.show<number>((close) => (
    <PopupDialog>
      <DialogTitleBar title={translate('time_report')} />
      <div className={styles.days}>
        {days.map((day) => (
          <button key={day} type="button" aria-pressed={day === chosen} onClick={() => close(day)}>
            {day}
          </button>
        ))}
      </div>
    </PopupDialog>
  ))

const days = Array.from({ length: 31 }, (_, index) => index + 1)
