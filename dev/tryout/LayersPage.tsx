import { Building2, Info } from 'lucide-react'
import { useState } from 'react'
import { PrimaryButton } from '../../src/ui_kit/buttons/PrimaryButton'
import { DialogTitleBar } from '../../src/ui_kit/dialogs/DialogTitleBar'
import { showNotice } from '../../src/ui_kit/dialogs/NoticeDialog'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'
import { BottomSheetPanel } from '../../src/ui_kit/sheets/BottomSheetPanel'
import { OptionRow } from '../../src/ui_kit/sheets/OptionRow'
import styles from './TryOutPage.module.css'

/**
 * A page to try out the navigator. People can open other pages, dialogs and sheets above this page. It keeps its text
 * and scroll position, and receives what people choose in a sheet.
 */
export function LayersPage({ number }: { number: number }) {
  const [unit, setUnit] = useState('')
  const chooseUnit = async () => setUnit((await askUnit()) ?? 'none')
  return (
    <main className={styles.page}>
      <h1>Page {number}</h1>
      <input aria-label="Note" />
      <ol>
        {Array.from({ length: 100 }, (_, row) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the rows never change
          <li key={row}>Row</li>
        ))}
      </ol>
      <p>Unit: {unit}</p>
      <div className={styles.buttons}>
        <PrimaryButton onClick={chooseUnit}>Choose unit</PrimaryButton>
        <PrimaryButton onClick={() => navigation.openPage(() => <LayersPage number={number + 1} />)}>
          Next page
        </PrimaryButton>
      </div>
    </main>
  )
}

const askUnit = () =>
  navigation.show<string>((close) => (
    <BottomSheetPanel>
      <DialogTitleBar title="Units" />
      <OptionRow icon={Building2} label="Hà Nội" onSelect={() => close('Hà Nội')} />
      <OptionRow icon={Info} label="About units" onSelect={() => showNotice('A unit has people.')} />
    </BottomSheetPanel>
  ))
