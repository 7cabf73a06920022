/** A jump within a page opens no other; addresses like "#/cart" are pages of their own. */
export const withoutAnchor = (url: string): string => url.replace(/#(?![/!]).*/, '')
