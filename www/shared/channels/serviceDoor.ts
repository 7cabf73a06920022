import type { UploadOptions } from '@/contract/uploads'
import { api } from '@/www/common/requests/api'

/**
 * What a page's object has for the pages below it, such as those of a channel's accounts, to send their requests through:
 * `publish('JSLine', serviceDoor('hostLine'))`.
 */
export const serviceDoor = (host: 'hostInteraction' | 'hostLine' | 'hostTelegram' | 'hostWhatsApp') => ({
  httpPost: (path: string, data?: unknown, route?: string) =>
    api.invoke(host, 'post', { api: path, data, route } as never),
  httpGet: (path: string, route?: string) => api.invoke(host, 'get', { api: path, route } as never),
  uploadImage: (options: UploadOptions) => api.invoke('hostMain', 'uploadImageAsync', options),
  uploadVideo: (options: UploadOptions) => api.invoke('hostMain', 'uploadVideoAsync', options),
  uploadVoice: (options: UploadOptions) => api.invoke('hostMain', 'uploadVoiceAsync', options),
  uploadFile: (options: UploadOptions) => api.invoke('hostMain', 'uploadFileAsync', options),
})
