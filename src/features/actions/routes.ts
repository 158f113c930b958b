import type { Routes } from '../../ui_kit/navigator/routes'

export const actionRoutes: Routes = {
  'document/actions': () => import('./document/DocumentActionBar').then((module) => module.DocumentActionBar),
  AskOpinionDialog: () => import('./opinions/AskOpinionDialog').then((module) => module.AskOpinionDialog),
  GiveOpinionDialog: () => import('./opinions/GiveOpinionDialog').then((module) => module.GiveOpinionDialog),
  ApprovalCommentDialog: () =>
    import('./opinions/ApprovalCommentDialog').then((module) => module.ApprovalCommentDialog),
  AdditionalRequestDialog: () =>
    import('./processing/AdditionalRequestDialog').then((module) => module.AdditionalRequestDialog),
  AssignProcessorDialog: () =>
    import('./processing/AssignProcessorDialog').then((module) => module.AssignProcessorDialog),
  PromulgationPage: () => import('./promulgation/PromulgationPage').then((module) => module.PromulgationPage),
  RejectPromulgationDialog: () =>
    import('./promulgation/RejectPromulgationDialog').then((module) => module.RejectPromulgationDialog),
}
