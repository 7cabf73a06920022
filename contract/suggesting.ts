/** Who has typed more characters asks something of their own: no questions are suggested. */
export const LONGEST_SUGGESTED = 100
