/** The address of a default picture, such as "whatsapp", as seen from the main window's page. */
export const avatarImage = (name: string): string => `../../assets/images/avatar/${name}.png`
