export interface CampaignEvents {
  /** Visitors may see other campaigns now. */
  campaignsChanged: Record<string, never>
  /** A visitor has closed or answered the card of one. */
  cardDone: { visitorid: string }
}
