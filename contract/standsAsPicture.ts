/** By the name under which the service keeps a visitor's file: what has too many points to be drawn has no kind there. */
export const standsAsPicture = (stored: string): boolean => /\.(png|jpe?g|gif|webp|bmp)$/.test(stored)
