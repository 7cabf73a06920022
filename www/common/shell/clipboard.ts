/** Clipboards take pictures as PNG only. */
async function toPng(picture: Response): Promise<Blob> {
  const bitmap = await createImageBitmap(await picture.blob())
  const canvas = new OffscreenCanvas(bitmap.width, bitmap.height)
  canvas.getContext('2d')!.drawImage(bitmap, 0, 0)
  return canvas.convertToBlob()
}

/** Copies the picture that our own host gives at the address. */
export const copyImage = (address: string): Promise<void> =>
  navigator.clipboard.write([new ClipboardItem({ 'image/png': fetch(address).then(toPng) })])
