/** The authorities whose certificates people hold, by their tabs in the settings; a clerk's seals have one of their own. */
export const Authority = { bank: 0, cloud: 1, intrust: 2, seals: 3 } as const

export type Authority = (typeof Authority)[keyof typeof Authority]
