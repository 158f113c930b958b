import type { Routes } from '../../ui_kit/navigator/routes'

const signDialog = () => import('./form/SignDialog').then((module) => module.SignDialog)
const signPanel = () => import('./form/SignPanel').then((module) => module.SignPanel)

export const signingRoutes: Routes = {
  SignDialog: signDialog,
  SignAllSheet: signDialog,
  SignPanel: signPanel,
  SignAllSheetHost: signPanel,
  AddSignersPicker: () => import('./signers/AddSignersPicker').then((module) => module.AddSignersPicker),
  FlashSignDelegatePicker: () =>
    import('./people/FlashSignDelegatePicker').then((module) => module.FlashSignDelegatePicker),
  '/signatureImage': () => import('./image/SignatureImage').then((module) => module.SignatureImage),
}
