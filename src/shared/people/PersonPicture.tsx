import female from '../../../assets/images/ic_user_female.svg'
import male from '../../../assets/images/ic_user_male.svg'
import type { StaffContact } from '../../services/people/StaffContact'

/** Stands for somebody whose photo isn't shown. */
export const PersonPicture = ({ person, size }: { person: Pick<StaffContact, 'sex'>; size: number }) => (
  <img src={person.sex === 1 ? male : female} width={size} height={size} alt="" />
)
