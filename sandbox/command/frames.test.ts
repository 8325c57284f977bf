// @vitest-environment node
import { expect, it } from 'vitest'
import { frameReader, writeFrame, type Frame } from './frames'

it('finds the same frames wherever the connection cuts them', () => {
  // The body of SEND is four characters of three bytes each and a NUL, so 13 bytes; neither its
  // count of characters nor its first NUL marks the end.
  const stream =
    '\n' +
    writeFrame('SEND', { destination: '/a:b\\c' }, '开始\0比赛') +
    '\r\n\nSUBSCRIBE\r\nid:1\r\nid:2\r\n\r\n\0' +
    writeFrame('DISCONNECT', {})

  // Cutting at both ends too gives the reader an empty text.
  for (let cut = 0; cut <= stream.length; cut += 1) {
    const frames: Frame[] = []
    const read = frameReader((frame) => frames.push(frame))
    read(stream.slice(0, cut))
    read(stream.slice(cut))
    expect(frames).toEqual([
      { command: 'SEND', headers: { destination: '/a:b\\c', 'content-length': '13' } },
      { command: 'SUBSCRIBE', headers: { id: '1' } },
      { command: 'DISCONNECT', headers: {} },
    ])
  }
})
