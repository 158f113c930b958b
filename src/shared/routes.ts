import type { SignErrorDataMessage } from '../network/envelopes'
import type { Outcome } from '../network/Outcome'
import type { UserCertModel } from '../services/certificates/UserCaCertificates'
import type { ReceivedDocument } from '../services/documents/ReceivedDocument'
import type { EcardData } from '../services/ecard/EcardReply'
import type { MissionsToOpen } from '../services/missions/MissionsToOpen'
import type { ParleyItem } from '../services/parley/ParleyItem'
import type { ReportToOpen } from '../services/reports/ReportEntry'
import type { DetailSignModel } from '../services/sign/DetailSignModel'
import type { SignerNode } from '../services/sign/SignerNode'
import type { SignListSearch } from '../services/sign/signListRequest'
import type { WebSignStep } from '../services/sign/WebSignStep'
import type { Authority } from './certificates/Authority'
import type { CloudSignature } from './certificates/CloudSignature'
import type { CloudDeviceState } from './certificates/cloudDevice'
import type { VerificationOutcome, VerificationRequest } from './certificates/VerificationRequest'
import type { DocumentToActOn, DocumentToOpen } from './documents/DocumentToOpen'
import type { FileToShow } from './files/openAttachedFile'
import type { SignListToOpen } from './signlists/SignListToOpen'
import type { ListToSign, TextsToSign } from './signlists/TextsToSign'
import type { NamedText } from './signtext/foundInText'
import type { SignOutcome, TextToOpen, TextToSign } from './signtext/TextToOpen'

/** The screens that open by name: `Route<what they are given, what they give>`. */
declare module '../ui_kit/navigator/routes' {
  interface RouteTable {
    '/SplashScreen': Route
    /** What the form holds at first, when a link brought it. */
    '/LoginScreen': Route<{ readonly userName: string; readonly password: string } | undefined>
    '/MainScreen': Route
    /** Where it opens: tab 1 has the certificates, whose first is that of the bank's own authority. */
    '/UserScreen': Route<{ readonly tab: number; readonly subTab: Authority } | undefined>
    /** The person's certificates, by authority. It is given the number of the tab that it opens at. */
    CertificateSettingsScreen: Route<Authority>
    /** Somebody's e-card, also before a sign-in. */
    '/eCard': Route<EcardData>
    '/SettingPage': Route
    /** With a list on the tablet, where each has a menu entry; the phone shows all of them in one tab. */
    '/signList': Route<SignListToOpen | undefined>
    /** The phone's page on which texts are ticked to be signed together. It begins with what a list was asked for. */
    '/select-multiple-sign': Route<SignListSearch>
    '/taskList': Route<MissionsToOpen | undefined>
    /** A mission; 1 when it was opened from those to perform, 2 from those assigned to others. */
    '/taskDetail': Route<{ readonly id: number; readonly indexTabSelected: 1 | 2 }>
    /** A new mission, which may rest on a document. Gives true when the bank has it. */
    '/taskCreate': Route<ReceivedDocument | undefined, boolean>
    /** A day of the week to show. */
    '/scheduleWorkVacation': Route<Date | undefined>
    '/leaderSchedule': Route<'leaderBank' | 'leaderOrg' | undefined>
    '/meetingRecord': Route
    /** A record of the council: one of the list, or of a push message. */
    '/councilRecord': Route<{ readonly id: number }>
    '/meetingRoom': Route
    '/contact': Route
    '/parley': Route<ParleyItem | undefined>

    /** A dialog that makes the picture of the person's signature. Gives true when the bank has a new one. */
    '/signatureImage': Route<undefined, boolean>
    '/signatureVerification': Route
    /** Confirms a request to sign or to seal with a key of this device. Gives how it stands then. */
    VerificationRequestScreen: Route<VerificationRequest, VerificationOutcome>
    /** Gives a certificate of Intrust that this device can sign with. */
    ChooseSigningCertificateSheet: Route<undefined, UserCertModel>
    /** Signs with the cloud's authority. Gives what came of it; nothing when it was left, though it may go on. */
    CloudCaSignSheet: Route<CloudSignature, Outcome<SignErrorDataMessage>>
    /** Asks whether a signature that waits for this device is the person's own. `startedAt` in seconds since 1970. */
    SignConfirmPrompt: Route<{ readonly textId: number; readonly title: string; readonly startedAt: number }>
    /** This device has to be registered with the cloud's authority first, or verified again. */
    VerifyDeviceSheet: Route<CloudDeviceState>
    /** Registers a certificate with an identity paper. Gives true when it is there, or on its way. */
    '/CertificateImageScreen': Route<
      { readonly eCertType: 'OrsaCA' | 'viettelCloudCA' | 'intrustCA' },
      boolean
    >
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

    '/PDFViewerScreen': Route<FileToShow, SignOutcome>

    '/documentList': Route
    /** An assistant reports documents to leaders. Gives true when the report has gone out. */
    create_report_document: Route<undefined, boolean>
    /** Gives true when the list that it was opened from should ask anew. */
    detail_document: Route<DocumentToOpen, boolean>
    /** What a person may do with an open document, at its foot. Gives true when the document is gone. */
    'document/actions': Route<DocumentToActOn, boolean>
    /** Hands a document on to people, units and groups. Gives true when the bank has begun with it. */
    transfer_document: Route<
      { readonly documentId: number; readonly title: string; readonly isSecurityDocument: boolean },
      boolean
    >

    /** A text to sign. */
    '/DetailSignScreen': Route<TextToOpen>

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
        readonly text: NamedText
        readonly signers: readonly SignerNode[]
        readonly parallelMode: boolean
        readonly keepLastSignerLast: boolean
      },
      boolean
    >
    FlashSignDelegatePicker: Route<
      { readonly text: NamedText; readonly flashSignerIds: readonly number[] },
      boolean
    >
    /** Gives whether the opinion also settles the person's own review: 1 or 0. */
    AskOpinionDialog: Route<
      { readonly text: NamedText; readonly autoReview: number },
      { readonly autoReview: number }
    >
    GiveOpinionDialog: Route<
      { readonly text: NamedText; readonly textSignNextId: number; readonly askOpinion: string },
      boolean
    >
    AdditionalRequestDialog: Route<
      { readonly text: NamedText; readonly officeSenderNameVof2: string },
      boolean
    >
    AssignProcessorDialog: Route<{ readonly text: NamedText; readonly leaderId: number }, boolean>
    /** For the person's own step. */
    ApprovalCommentDialog: Route<{ readonly text: NamedText; readonly step: WebSignStep }, boolean>
    /** A page; on the tablet `openDetail` puts it into a dialog. */
    PromulgationPage: Route<DetailSignModel, boolean>
    RejectPromulgationDialog: Route<NamedText, boolean>
  }
}
