/** The address of a default picture, such as "whatsapp", as seen from the main window's page. */
export const avatarImage = (name: string): string => `../../assets/images/avatar/${name}.png`

/** Who has no picture of their own is shown by the first letter of their name. */
export const ownPicture = (address: string): string => (address === avatarImage('avatar') ? '' : address)
