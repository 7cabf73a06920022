import type { UploadOptions } from '@/contract/uploads'
import { api } from '@/www/modules/common/requests/api'

/**
 * What the object of a channel's page has for the pages of its accounts, which send their requests through it:
 * `publish('JSLine', serviceDoor('hostLine'))`.
 */
export const serviceDoor = (host: 'hostLine' | 'hostTelegram' | 'hostWhatsApp') => ({
  httpPost: (path: string, data?: unknown, route?: string) =>
    api.invoke(host, 'post', { api: path, data, route } as never),
  httpGet: (path: string, route?: string) => api.invoke(host, 'get', { api: path, route } as never),
  uploadImage: (options: UploadOptions) => api.invoke('hostMain', 'uploadImageAsync', options),
  uploadVideo: (options: UploadOptions) => api.invoke('hostMain', 'uploadVideoAsync', options),
  uploadVoice: (options: UploadOptions) => api.invoke('hostMain', 'uploadVoiceAsync', options),
  uploadFile: (options: UploadOptions) => api.invoke('hostMain', 'uploadFileAsync', options),
})
