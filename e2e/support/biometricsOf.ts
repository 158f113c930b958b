import type { Page } from 'playwright-core'

/**
 * Gives the page's device a sensor for finger or face, and an owner who passes its check. The page looks for one when
 * it is loaded:
 *
 *   const biometrics = await biometricsOf(page)
 *   await page.reload()
 */
export async function biometricsOf(page: Page, { keepsTexts = true } = {}) {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('WebAuthn.enable')
  const { authenticatorId } = await devtools.send('WebAuthn.addVirtualAuthenticator', {
    options: {
      protocol: 'ctap2',
      ctap2Version: 'ctap2_1',
      transport: 'internal',
      hasResidentKey: true,
      hasUserVerification: true,
      hasPrf: keepsTexts,
      isUserVerified: true,
    },
  })
  return {
    /** From now on: the device locks its sensor after the first failure. */
    fail: () => devtools.send('WebAuthn.setUserVerified', { authenticatorId, isUserVerified: false }),
    /** As people do in the settings of their phone. */
    removePasskeys: () => devtools.send('WebAuthn.clearCredentials', { authenticatorId }),
  }
}
