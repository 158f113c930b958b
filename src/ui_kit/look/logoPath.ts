/** The bank's logo has a fixed address, because the page shows it before any script is loaded. */
export const logoPath = 'assets/images/logo_orsa.png'
