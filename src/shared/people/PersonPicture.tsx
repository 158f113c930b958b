import female from '../../../assets/images/ic_user_female.svg'
import male from '../../../assets/images/ic_user_male.svg'
import type { StaffContact } from '../../services/people/StaffContact'

/** A drawing that replaces a person's photo. */
export const PersonPicture = ({ person, size }: { person: Pick<StaffContact, 'sex'>; size: number }) => (
  <img src={person.sex === 1 ? male : female} width={size} height={size} alt="" />
)
