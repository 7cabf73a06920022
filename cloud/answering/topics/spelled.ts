/** Words of their own, which only look like a slip of the finger in one of the table. */
export const spelled = `
began being bench better bitter blend blood blown broad brush bunch burnt cabin carries carry carrying cheek cheer
  choice circle click concern context continue convert cooler count counter counting covert create different drawn
  driven easier enter entire entirely exact excuse fancy farther favour fewer fiance field fields fight flesh giant
  grand great greet handy heard inspect internal layer leader local logic manage managed march matter merry module
  mount mouth older operate panel patient pilot plain planet polite porch prevent prince project proud react regard
  related repeat salmon sandy severe shift shorter simple single slight slightly slower south square stable start
  started starting steal steep sticky story strange strike super sweep swing switch talent their theirs think thirty
  tiger topic tower trail trick twelve unlike urban wasnt weaker whether wider winner
`
