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

/** The screens that open by name: `Route<argument, result>`. */
declare module '../ui_kit/navigator/routes' {
  interface RouteTable {
    '/SplashScreen': Route
    /** The sign-in page. A link can fill in its form. */
    '/LoginScreen': Route<{ readonly userName: string; readonly password: string } | undefined>
    '/MainScreen': Route
    /** The profile. `tab` 1 shows the certificates, and `subTab` selects their authority. */
    '/UserScreen': Route<{ readonly tab: number; readonly subTab: Authority } | undefined>
    /** The person's certificates. Opens the tab of the given authority. */
    CertificateSettingsScreen: Route<Authority>
    /** A person's e-card. It can also be opened before the sign-in. */
    '/eCard': Route<EcardData>
    '/SettingPage': Route
    /** The lists of texts to sign. On tablets each has its own menu entry. On phones they share one tab. */
    '/signList': Route<SignListToOpen | undefined>
    /** Phones only: people tick texts here to sign them together. Begins with the search of the list that opened it. */
    '/select-multiple-sign': Route<SignListSearch>
    '/taskList': Route<MissionsToOpen | undefined>
    /**
     * A mission. `indexTabSelected` is 1 if it was opened from the missions to perform, 2 from those assigned to
     * others.
     */
    '/taskDetail': Route<{ readonly id: number; readonly indexTabSelected: 1 | 2 }>
    /** Creates a mission, which may refer to a document. Returns true when the bank has the mission. */
    '/taskCreate': Route<ReceivedDocument | undefined, boolean>
    /** Opens with the week of the given day. */
    '/scheduleWorkVacation': Route<Date | undefined>
    '/leaderSchedule': Route<'leaderBank' | 'leaderOrg' | undefined>
    '/meetingRecord': Route
    /** A record of the council's meetings. */
    '/councilRecord': Route<{ readonly id: number }>
    '/meetingRoom': Route
    '/contact': Route
    '/parley': Route<ParleyItem | undefined>

    /** A dialog to make the picture of the person's signature. Returns true when the bank has a new one. */
    '/signatureImage': Route<undefined, boolean>
    '/signatureVerification': Route
    /** Confirms a request to sign or to seal, with a key of this device. Returns the status of the request. */
    VerificationRequestScreen: Route<VerificationRequest, VerificationOutcome>
    /** Returns a certificate of Intrust that this device can sign with. */
    ChooseSigningCertificateSheet: Route<undefined, UserCertModel>
    /**
     * Signs with Viettel Cloud CA, and returns the outcome. Undefined if people have closed the sheet before that. The
     * signature may still come then.
     */
    CloudCaSignSheet: Route<CloudSignature, Outcome<SignErrorDataMessage>>
    /**
     * Asks people whether they started the signature that waits for this device. `startedAt` is in seconds since 1970.
     */
    SignConfirmPrompt: Route<{ readonly textId: number; readonly title: string; readonly startedAt: number }>
    /** Tells people to register this device with Viettel Cloud CA, or to verify it again. */
    VerifyDeviceSheet: Route<CloudDeviceState>
    /**
     * Registers a certificate with an identity paper. Returns true when the certificate has been issued or requested.
     */
    '/CertificateImageScreen': Route<
      { readonly eCertType: 'OrsaCA' | 'viettelCloudCA' | 'intrustCA' },
      boolean
    >
    // Rows of the settings, each with a switch.
    'settings/biometricLogin': Route
    'settings/ecardDisplay': Route

    // The home page, and the cards that other areas add to it.
    '/home': Route
    'home/missions': Route
    'home/management': Route
    /** The bank's reports as pictures. */
    '/DashboardScreen': Route
    'home/rooms': Route
    /** The documents that were reported to the leaders on one day. */
    '/report-document': Route<ReportToOpen>

    '/PDFViewerScreen': Route<FileToShow, SignOutcome>

    '/documentList': Route
    /** An assistant reports documents to leaders. Returns true when the report has been sent. */
    create_report_document: Route<undefined, boolean>
    /** Returns true when the document has been deleted. */
    detail_document: Route<DocumentToOpen, boolean>
    /** The actions at the foot of an open document. Returns true when the document has been deleted. */
    'document/actions': Route<DocumentToActOn, boolean>
    /** Sends a document on to people, units and groups. Returns true when the bank has begun to deliver it. */
    transfer_document: Route<
      { readonly documentId: number; readonly title: string; readonly isSecurityDocument: boolean },
      boolean
    >

    /** A text to sign. */
    '/DetailSignScreen': Route<TextToOpen>

    // The actions for a text to sign, each with a dialog of its own. `true` means that the bank has the change.
    /** Signs or rejects a text or a whole list. The outcome for a list comes as soon as the bank has begun. */
    SignDialog: Route<TextToSign | ListToSign, SignOutcome>
    /** Replaces `SignDialog` on tablets, at the foot of the text or of its files. */
    SignPanel: Route<TextToSign, SignOutcome>
    /** Signs the ticked texts. */
    SignAllSheet: Route<TextsToSign, SignOutcome>
    /** Replaces `SignAllSheet` on tablets, at the foot of the ticked texts. */
    SignAllSheetHost: Route<TextsToSign, SignOutcome>
    /** Adds signers to a text. With `parallelMode`, several of them can form a group and sign at the same time. */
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
    /**
     * Asks colleagues for opinions. `autoReview` is 1 if their opinions also complete the person's own review,
     * otherwise 0.
     */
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
    /** Changes the comment that people have written in their own step. */
    ApprovalCommentDialog: Route<{ readonly text: NamedText; readonly step: WebSignStep }, boolean>
    /** A page on phones. On tablets `openDetail` shows it as a dialog. */
    PromulgationPage: Route<DetailSignModel, boolean>
    RejectPromulgationDialog: Route<NamedText, boolean>
  }
}
