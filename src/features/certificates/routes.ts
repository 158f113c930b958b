import type { Routes } from '../../ui_kit/navigator/routes'

export const certificateRoutes: Routes = {
  CertificateSettingsScreen: () =>
    import('./settings/CertificateSettingsScreen').then((module) => module.CertificateSettingsScreen),
  '/CertificateImageScreen': () =>
    import('./paper/CertificateImageScreen').then((module) => module.CertificateImageScreen),
  VerificationRequestScreen: () =>
    import('./requests/VerificationRequestScreen').then((module) => module.VerificationRequestScreen),
  ChooseSigningCertificateSheet: () =>
    import('./keys/ChooseSigningCertificateSheet').then((module) => module.ChooseSigningCertificateSheet),
  CloudCaSignSheet: () => import('./cloud/CloudCaSignSheet').then((module) => module.CloudCaSignSheet),
  SignConfirmPrompt: () => import('./cloud/SignConfirmPrompt').then((module) => module.SignConfirmPrompt),
  VerifyDeviceSheet: () => import('./cloud/VerifyDeviceSheet').then((module) => module.VerifyDeviceSheet),
  '/signatureVerification': () =>
    import('./requests/VerificationRequestList').then((module) => module.VerificationRequestList),
}
