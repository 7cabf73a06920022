/** The name under which the program is packaged and shows itself. */
export const APPLICATION_NAME = 'Quorvanta'
