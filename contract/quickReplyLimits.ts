/** The most replies of the company, and of each agent. */
export const MOST_REPLIES = 500
/** The most quick buttons below one reply. */
export const MOST_BUTTONS = 5
