/** The tabs of the certificate settings: one for each authority, and one for the seals of a clerk. */
export const Authority = { bank: 0, cloud: 1, intrust: 2, seals: 3 } as const

export type Authority = (typeof Authority)[keyof typeof Authority]
