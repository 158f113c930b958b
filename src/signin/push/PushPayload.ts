import { type Field, int, named, optional, RecordError, record, text, unwritten } from '../../models/record'

/** What a push message says of the item it is about. Only kinds with a request to verify have a challenge. */
export class PushPayload extends record(
  'PushPayload',
  {
    /** The kind of message, on which depends what opens. */
    featureId: named('feature_id', text()),
    reportId: named('report_id', int()),
    reportDate: named('report_date', text()),
    textId: named('text_id', int()),
    /** The `employeeId` of the one person who may open it; 0 when everybody may. */
    receiverId: named('receiver_id', int()),
    tabId: named('tab_id', optional(numeral())),
    traceId: named('trace_id', text()),
    channel: text(),
    challenge: text(),
    content: text(),
    userAd: named('user_ad', text()),
    createDate: named('create_date', text()),
    /** 1 when several documents are verified at once. */
    isMultiSign: named('is_multi_sign', int()),
    missionId: named('mission_id', optional(int())),
    certNumber: optional(text()),
    caInfoId: optional(text()),
    title: unwritten(text()),
    /** In seconds since 1970; it comes in milliseconds. */
    timeStamp: named('time_stamp', unwritten(numeral(1000))),
  },
  {
    // The services don't agree on these names.
    prepare: (json) => ({
      ...json,
      is_multi_sign: json.is_multi_sign ?? json.isMultiSign,
      certNumber: json.certNumber ?? json.cert_number,
      caInfoId: json.caInfoId ?? json.ca_info_id,
    }),
  },
) {}

/** A whole number that comes as a number or as text. */
function numeral(divisor = 1): Field<number> {
  return {
    initial: 0,
    read(value, where) {
      if (!/^[+-]?\d+$/.test(`${value}`)) throw new RecordError(where, 'a whole number', value)
      return Math.trunc(Number(value) / divisor)
    },
  }
}
