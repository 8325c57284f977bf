/*
 * Decides by size and file ending whether a picture can be taken, and turns data URLs into files.
 */
import { convertBase64ToBlob } from '@/utils/media'

const imageTypes = ['png', 'jpg', 'jpeg']
const MAX_BYTES = 10 * 1024 * 1024

const isMediaSupportFormat = (name: string) =>
  imageTypes.includes(name.split('.').at(-1)?.toLowerCase() ?? '')

/** Why a picture cannot be taken, in the user's words. */
export function refusalOf({ name, size }: Pick<File, 'name' | 'size'>): string | undefined {
  // The limit itself is refused: 10,485,760 bytes are too many. Size is checked before format.
  if (size >= MAX_BYTES) return '上传文件大小不能超过10MB哦!'
  return isMediaSupportFormat(name) ? undefined : '暂不支持上传该格式的文件'
}

export function dataURLtoFile(dataUrl: string, name: string): File {
  const data = convertBase64ToBlob(dataUrl)
  return new File([data], name, { type: data.type })
}
