export interface TagEvents {
  /** Some tags of conversations or customers are gone. */
  tagsDeleted: object
}
