export const iconAssetPath = (fileName: string) => `assets/icons/${fileName}`
