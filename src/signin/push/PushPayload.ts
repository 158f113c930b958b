import { type Field, int, named, optional, RecordError, record, text, unwritten } from '../../models/record'

/** The content of a push message. Only requests to verify something have a `challenge`. */
export class PushPayload extends record(
  'PushPayload',
  {
    /** The kind of message. It decides what opens. */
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
    /** In seconds since 1970. The service sends milliseconds. */
    timeStamp: named('time_stamp', unwritten(numeral(1000))),
  },
  {
    // Some services use other names for these values.
    prepare: (json) => ({
      ...json,
      is_multi_sign: json.is_multi_sign ?? json.isMultiSign,
      certNumber: json.certNumber ?? json.cert_number,
      caInfoId: json.caInfoId ?? json.ca_info_id,
    }),
  },
) {}

/** Reads a whole number that is sent as a number or as a string, and divides it by `divisor` to convert its unit. */
function numeral(divisor = 1): Field<number> {
  return {
    initial: 0,
    read(value, where) {
      if (!/^[+-]?\d+$/.test(`${value}`)) throw new RecordError(where, 'a whole number', value)
      return Math.trunc(Number(value) / divisor)
    },
  }
}
