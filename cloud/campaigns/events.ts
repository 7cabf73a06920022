export interface CampaignEvents {
  /** Visitors may see other campaigns now. */
  campaignsChanged: Record<string, never>
}
