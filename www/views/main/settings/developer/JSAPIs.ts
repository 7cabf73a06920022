/*
 * Binds the shared credential store to the host's requests for API keys and publishes that store's
 * callbacks under the names the host calls. A request leaves through `api.send`, and its answer
 * comes back separately through `JSAPIs`, where it settles the waiting operation.
 */
import { developerAppType, type DeveloperApp } from '@/contract/developer'
import { api, publish } from '@/www/common/requests/api'
import { keepCredentials } from './credentials'

export const apiKeys = keepCredentials<DeveloperApp, Pick<DeveloperApp, 'appname' | 'openname'>>({
  list: () => api.send('hostApis', 'apisList'),
  // `apptype` follows the spread, so it wins over a field of that name in `key`.
  add: (key) => api.send('hostApis', 'addAPIs', { ...key, apptype: developerAppType.apiKey }),
  update: (change) => api.send('hostApis', 'updAPIs', change),
  remove: (key) => api.send('hostApis', 'delAPIs', key),
  resetSecret: (key) => api.send('hostApis', 'updAPIsSecret', key),
})

/** The page for API keys, as the host calls it by name. */
export const JSAPIs = publish('JSAPIs', {
  initCallback: apiKeys.callbacks.listed,
  addapiCallback: apiKeys.callbacks.added,
  editapiCallback: apiKeys.callbacks.edited,
  delapisCallback: apiKeys.callbacks.deleted,
  resetsecretCallback: apiKeys.callbacks.reset,
})
