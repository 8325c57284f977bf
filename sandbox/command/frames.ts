/** STOMP 1.2 frames, as texts. */

export interface Frame {
  command: string
  headers: Record<string, string | undefined>
}

const ESCAPES = { '\\': '\\\\', '\n': '\\n', '\r': '\\r', ':': '\\c' }
const escapeText = (text: string) =>
  text.replace(/[\\\n\r:]/g, (mark) => ESCAPES[mark as keyof typeof ESCAPES])

const MARKS: Record<string, string> = { n: '\n', r: '\r', c: ':', '\\': '\\' }
const unescapeText = (text: string) =>
  text.replace(/\\(.)/g, (sequence, letter: string) => MARKS[letter] ?? sequence)

export function writeFrame(command: string, headers: Frame['headers'], body = ''): string {
  const length = body ? { 'content-length': String(Buffer.byteLength(body)) } : {}
  const lines = Object.entries({ ...headers, ...length }).map(
    ([name, value]) => `${escapeText(name)}:${escapeText(value ?? '')}\n`,
  )
  return `${command}\n${lines.join('')}\n${body}\0`
}

const HEAD = /^([A-Z]+)\r?\n((?:[^\r\n]+\r?\n)*)\r?\n/
const LONGEST = 100_000

/** Takes a connection's texts, however they cut the frames, and hands on each whole frame. */
export function frameReader(onFrame: (frame: Frame) => void) {
  let pending = ''

  /** Where the body ends that follows the head: at its length in bytes, else at the first NUL. */
  function endOf(body: string, length: string | undefined): number {
    if (length === undefined) return body.indexOf('\0')
    const end = Buffer.from(body).subarray(0, Number(length)).toString().length
    return body[end] === '\0' ? end : -1
  }

  return (text: string) => {
    pending += text
    if (pending.length > LONGEST) throw new Error('The frame is too long')
    for (;;) {
      // Line ends between frames are heart-beats.
      pending = pending.replace(/^[\r\n]+/, '')
      const head = HEAD.exec(pending)
      if (!head) return
      const [{ length }, command, lines] = head
      const headers: Frame['headers'] = {}
      for (const line of lines.split(/\r?\n/).filter(Boolean)) {
        const [name, ...value] = line.split(':')
        headers[unescapeText(name)] ??= unescapeText(value.join(':'))
      }
      const body = pending.slice(length)
      const end = endOf(body, headers['content-length'])
      if (end < 0) return
      pending = body.slice(end + 1)
      onFrame({ command, headers })
    }
  }
}
