/** The person has pulled the home page down: cards that keep figures of their own ask anew too. */
export class HomeRefreshed {}
