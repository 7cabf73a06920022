interface Viewers {
  viewImage?(pictures: string | readonly string[], start?: number): void
  viewVideo?(url: string): void
  saveAsFile?(url: string, contenttype?: number, name?: string): void
}

const viewers = () => (globalThis as { JSMain?: Viewers }).JSMain

export const viewImage = (pictures: string | readonly string[], start?: number): void =>
  viewers()?.viewImage?.(pictures, start)
export const viewVideo = (url: string): void => viewers()?.viewVideo?.(url)
export const saveAsFile = (url: string, contenttype: number, name = ''): void =>
  viewers()?.saveAsFile?.(url, contenttype, name)
