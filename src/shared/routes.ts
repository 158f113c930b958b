import type { ReceivedDocument } from '../services/documents/ReceivedDocument'
import type { MissionsToOpen } from '../services/missions/MissionsToOpen'
import type { ParleyItem } from '../services/parley/ParleyItem'
import type { ReportToOpen } from '../services/reports/ReportEntry'
import type { DetailSignModel } from '../services/sign/DetailSignModel'
import type { SignerNode } from '../services/sign/SignerNode'
import type { SignListSearch } from '../services/sign/signListRequest'
import type { WebSignStep } from '../services/sign/WebSignStep'
import type { PagedListState } from '../state/PagedList'
import type { DocumentToActOn, DocumentToOpen } from './documents/DocumentToOpen'
import type { FileToShow, ViewerResult } from './files/openAttachedFile'
import type { SignListToOpen } from './signlists/SignListToOpen'
import type { ListToSign, TextsToSign } from './signlists/TextsToSign'
import type { SignOutcome, TextToOpen, TextToSign } from './signtext/TextToOpen'

/** The screens that open by name: `Route<what they are given, what they give>`. */
declare module '../ui_kit/navigator/routes' {
  interface RouteTable {
    '/SplashScreen': Route
    /** What the form holds at first, when a link brought it. */
    '/LoginScreen': Route<{ readonly userName: string; readonly password: string } | undefined>
    '/MainScreen': Route
    /** Where it opens: 1 at the certificates of the bank's own authority. */
    '/UserScreen': Route<number | undefined>
    '/SettingPage': Route
    /** With a list on the tablet, where each has a menu entry; the phone shows all of them in one tab. */
    '/signList': Route<SignListToOpen | undefined>
    /** The phone's page on which texts are ticked to be signed together. It begins with what a list was asked for. */
    '/select-multiple-sign': Route<SignListSearch>
    '/taskList': Route<MissionsToOpen | undefined>
    /** A mission; 1 when it was opened from those to perform, 2 from those assigned to others. */
    '/taskDetail': Route<{ readonly id: number; readonly indexTabSelected: 1 | 2 }>
    /** Begins a mission that rests on this document. */
    '/taskCreate': Route<ReceivedDocument>
    /** A day of the week to show. */
    '/scheduleWorkVacation': Route<Date | undefined>
    '/leaderSchedule': Route<'leaderBank' | 'leaderOrg' | undefined>
    '/meetingRecord': Route
    '/meetingRoom': Route
    '/contact': Route
    '/parley': Route<ParleyItem | undefined>

    /** A dialog that makes the picture of the person's signature. Gives true when the bank has a new one. */
    '/signatureImage': Route<undefined, boolean>
    '/signatureVerification': Route
    /** Registers a certificate. */
    '/CertificateImageScreen': Route<{ readonly eCertType: 'OrsaCA' | 'viettelCloudCA' | 'intrustCA' }>
    // Rows of the settings with a switch.
    'settings/biometricLogin': Route
    'settings/ecardDisplay': Route

    // The home page, and the cards that other areas bring to it.
    '/home': Route
    'home/missions': Route
    'home/management': Route
    /** The report pictures. */
    '/DashboardScreen': Route
    'home/rooms': Route
    /** The documents that were reported to the leaders on one day. */
    '/report-document': Route<ReportToOpen>

    '/PDFViewerScreen': Route<FileToShow, ViewerResult>

    '/documentList': Route
    /** An assistant reports documents to leaders. Gives true when the report has gone out. */
    create_report_document: Route<undefined, boolean>
    /** Gives true when the list that it was opened from should ask anew. */
    detail_document: Route<DocumentToOpen, boolean>
    /** What a person may do with an open document, at its foot. Gives true when the document is gone. */
    'document/actions': Route<DocumentToActOn, boolean>
    /** Hands a document on to people, units and groups. Gives true when the bank has begun with it. */
    transfer_document: Route<{ readonly documentId: number; readonly isSecurityDocument: boolean }, boolean>

    /** A text to sign. On the tablet it has no title bar: it stands in a dialog, or beside the list (below). */
    '/DetailSignScreen': Route<TextToOpen>
    /** The chosen text of a list, or why there is none. */
    SignDetailPane: Route<{
      readonly text: TextToOpen | null
      readonly status: PagedListState<unknown>['status']
    }>
    /** A dialog that tells what a text says, with nothing to do. `type` as in `TextToOpen`. */
    DocumentPreview: Route<{ readonly textId: number; readonly type: number }>

    // What is done with an open text. Each is a dialog of its own, and gives true when the bank has it.
    /** Also for a whole list, which is "signed" as soon as the bank goes on with it. */
    SignDialog: Route<TextToSign | ListToSign, SignOutcome>
    /** In place of the dialog on tablets: at the foot of the text, or of its files. */
    SignPanel: Route<TextToSign, SignOutcome>
    /** For ticked texts. */
    SignAllSheet: Route<TextsToSign, SignOutcome>
    /** In place of the sheet on tablets: at the foot of the ticked texts. */
    SignAllSheetHost: Route<TextsToSign, SignOutcome>
    /** In parallel mode people can be put side by side. */
    AddSignersPicker: Route<
      {
        readonly textId: number
        readonly signers: readonly SignerNode[]
        readonly parallelMode: boolean
        readonly keepLastSignerLast: boolean
      },
      boolean
    >
    FlashSignDelegatePicker: Route<
      { readonly textId: number; readonly flashSignerIds: readonly number[] },
      boolean
    >
    /** Gives whether the opinion also settles the person's own review: 1 or 0. */
    AskOpinionDialog: Route<
      { readonly textId: number; readonly autoReview: number },
      { readonly autoReview: number }
    >
    GiveOpinionDialog: Route<
      { readonly textId: number; readonly textSignNextId: number; readonly askOpinion: string },
      boolean
    >
    AdditionalRequestDialog: Route<
      { readonly textId: number; readonly title: string; readonly officeSenderNameVof2: string },
      boolean
    >
    AssignProcessorDialog: Route<{ readonly textId: number; readonly leaderId: number }, boolean>
    /** For the person's own step. */
    ApprovalCommentDialog: Route<WebSignStep, boolean>
    /** A page; on the tablet `openDetail` puts it into a dialog. */
    PromulgationPage: Route<DetailSignModel, boolean>
    RejectPromulgationDialog: Route<{ readonly textId: number }, boolean>
  }
}
