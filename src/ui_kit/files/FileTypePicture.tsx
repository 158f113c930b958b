import { fileTypeIcon } from '../../models/fileNames'

/** Shows what kind of file this is, by its name. */
export const FileTypePicture = ({ name, ...size }: { name: string; width: number; height: number }) => (
  <img src={`assets/svg/${fileTypeIcon(name)}`} alt="" {...size} style={{ flex: 'none' }} />
)
