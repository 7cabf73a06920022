declare const CONTRACT_VERSION: string | undefined

/** Made from what stands in this folder when the program is built: with the same one, host and service understand each other. */
export const contractVersion = typeof CONTRACT_VERSION === 'undefined' ? '' : CONTRACT_VERSION

/** The header in which the service tells its own, before anything is said. */
export const VERSION_HEADER = 'x-contract-version'
