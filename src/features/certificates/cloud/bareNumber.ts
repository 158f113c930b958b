/** An account of the cloud is named "CMT_" and an identity number. The bank expects the number alone. */
export const bareNumber = (account: string) => account.replaceAll('CMT_', '').trim()
