/** The address of a picture in assets/icons. */
export const iconAssetPath = (fileName: string) => `assets/icons/${fileName}`
