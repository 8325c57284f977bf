import { Texture } from 'pixi.js'
import { once } from '@/utils/files'
import { loadImg } from '@/utils/media'

/** The texture of a picture, which all scenes share. */
export const loadTexture = once(async (address) => Texture.from(await loadImg(address)))
