import { IdCard } from 'lucide-react'
import { useState } from 'react'
import { Prefs } from '../../platform/Prefs'
import { SwitchRow } from '../../ui_kit/fields/SwitchRow'
import { useTexts } from '../../ui_kit/texts/LanguageController'

/** The switch that decides whether the sign-in page of this device offers the e-card. */
export function EcardDisplaySwitchRow() {
  const t = useTexts()
  const [isOn, setOn] = useState(() => Prefs.getBoolOrTrue('isOnEcard'))
  const change = (isOn: boolean) => {
    Prefs.setBool('isOnEcard', isOn)
    setOn(isOn)
  }
  return <SwitchRow icon={IdCard} label={t('display_ecard')} isOn={isOn} onSwitch={change} />
}
