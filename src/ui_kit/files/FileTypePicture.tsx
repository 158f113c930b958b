import { fileTypeIcon } from '../../models/fileNames'

export const FileTypePicture = ({ name, ...size }: { name: string; width: number; height: number }) => (
  <img src={`assets/svg/${fileTypeIcon(name)}`} alt="" {...size} style={{ flex: 'none' }} />
)
