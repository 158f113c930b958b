import { useEffect, useState } from 'react'
import { practicePassword, practicePeople } from '../../practice_bank/data/practicePeople'
import { PushService } from '../../src/platform/PushService'
import { signIn } from '../../src/signin/signIn'
import { registry } from '../../src/state/ServiceRegistry'
import { SessionStore } from '../../src/state/Session'
import { whileBusy } from '../../src/ui_kit/busy/whileBusy'
import { PrimaryButton } from '../../src/ui_kit/buttons/PrimaryButton'
import { scaleOf } from '../../src/ui_kit/look/layout'
import { useLayout, useScreenSize } from '../../src/ui_kit/look/useLayout'
import { LanguageSwitch } from '../../src/ui_kit/texts/LanguageSwitch'
import styles from './TryOutPage.module.css'
import { trials } from './trials'

/**
 * Has a button for each practice person, which signs them in, and one for each mechanism to try out. Results appear at
 * the bottom.
 */
export function TryOutPage() {
  const screen = useScreenSize()
  const layout = useLayout()
  const [person, setPerson] = useState('nobody')
  const [results, setResults] = useState('')

  const report = (result: string) => setResults((former) => `${result}\n${former}`)
  useEffect(
    () => registry.get(PushService).onMessage(({ data }) => report(`Received: ${JSON.stringify(data)}`)),
    [],
  )

  const tryOut = async (run: () => unknown) => {
    try {
      const result = await run()
      if (result !== undefined) report(JSON.stringify(result))
    } catch (error) {
      report(`${error}`)
    }
  }
  const signInAs = async (userName: string) => {
    // Ends the session of the previous person.
    SessionStore.begin()
    await whileBusy(() => signIn({ userName, password: practicePassword }))
    setPerson(SessionStore.current.user.fullName)
  }

  return (
    <main className={styles.page}>
      <h1>Try-out</h1>
      <LanguageSwitch />
      <p>
        {layout}, {screen.width} × {screen.height}: 16 units are {(16 * scaleOf(screen).width).toFixed(2)}{' '}
        pixels
      </p>

      <h2>Signed in: {person}</h2>
      <div className={styles.buttons}>
        {practicePeople.map(({ userName, who }) => (
          <PrimaryButton
            key={userName}
            look="outlined"
            title={who}
            onClick={() => tryOut(() => signInAs(userName))}
          >
            {userName}
          </PrimaryButton>
        ))}
      </div>

      {Object.entries(trials).map(([title, actions]) => (
        <section key={title}>
          <h2>{title}</h2>
          <div className={styles.buttons}>
            {Object.entries(actions).map(([label, run]) => (
              <PrimaryButton key={label} look="tinted" onClick={() => tryOut(run)}>
                {label}
              </PrimaryButton>
            ))}
          </div>
        </section>
      ))}

      <output className={styles.results}>{results}</output>
    </main>
  )
}
