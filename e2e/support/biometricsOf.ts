import type { Page } from 'playwright-core'

/**
 * Gives the page's device a sensor for finger or face, which recognises its owner. The page only looks for a sensor
 * when it loads:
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
    /** From now on, the check fails. After the first failure the device locks its sensor. */
    fail: () => devtools.send('WebAuthn.setUserVerified', { authenticatorId, isUserVerified: false }),
    /** Removes the passkeys, like people can do in the settings of their phone. */
    removePasskeys: () => devtools.send('WebAuthn.clearCredentials', { authenticatorId }),
  }
}
