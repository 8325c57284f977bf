/*
 * Checks refusals around the size limit and for various file endings.
 */
import { expect, it } from 'vitest'
import { refusalOf } from './pictureFiles'

const LIMIT = 10_485_760

// The large gif breaks both rules; its size is reported.
it.each([
  ['boy.png', LIMIT - 1, undefined],
  ['boy.PNG', LIMIT, '上传文件大小不能超过10MB哦!'],
  ['boy.gif', 12_000_000, '上传文件大小不能超过10MB哦!'],
  ['boy.gif', 20, '暂不支持上传该格式的文件'],
  ['boy.png.txt', 20, '暂不支持上传该格式的文件'],
  ['a.boy.Jpeg', 20, undefined],
])('%s of %i bytes: %s', (name, size, refusal) => {
  expect(refusalOf({ name, size })).toBe(refusal)
})
