export interface CompanyEvents {
  /** What the company tells of itself is stored anew; its name may be another. */
  companyChanged: object
}
