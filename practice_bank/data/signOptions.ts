/** The answers that signers can choose, for all kinds of texts. */
export const signOptions = [
  { key: 2, value: 'Đồng ý', required: false },
  { key: 3, value: 'Đồng ý, có ý kiến', required: true },
]
