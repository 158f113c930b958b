/** The bank's sign has a fixed address: the page shows it before any script has come. */
export const logoPath = 'assets/images/logo_orsa.png'
