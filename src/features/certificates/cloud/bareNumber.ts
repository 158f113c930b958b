/** The cloud's accounts are named by an identity number behind "CMT_". The bank wants the number alone. */
export const bareNumber = (account: string) => account.replaceAll('CMT_', '').trim()
