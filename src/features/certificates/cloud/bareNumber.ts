/** Removes "CMT_" from the name of an account at Viettel Cloud CA. The bank expects only the identity number. */
export const bareNumber = (account: string) => account.replaceAll('CMT_', '').trim()
