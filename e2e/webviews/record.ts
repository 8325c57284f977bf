/** What is seen from one moment on: texts and pictures, each with its place and size. */
export interface Sight {
  /** Milliseconds since the record began. */
  at: number
  things: { what: string; place: [left: number, top: number, width: number, height: number] }[]
}

/**
 * Runs in the page: notes what is seen in every frame, whenever it changes, but for clocks,
 * count-downs and passing messages. `sights()` ends the record.
 */
export function record() {
  const sights: Sight[] = []
  const begin = performance.now()
  let last = ''
  let isOver = false

  function look(element: Element, things: Sight['things']) {
    const { display, visibility, opacity } = getComputedStyle(element)
    if (display === 'none' || opacity === '0') return
    if (element.matches('[role=timer], .ready, .busy, .el-message')) return
    const isPicture = element.matches('img, svg, canvas, input')
    const texts = [...element.childNodes].filter(({ nodeType }) => nodeType === Node.TEXT_NODE)
    const what = isPicture
      ? element.tagName
      : texts
          .map((text) => text.textContent)
          .join('')
          .trim()
    if (what && visibility !== 'hidden') {
      const { left, top, width, height } = element.getBoundingClientRect()
      things.push({ what, place: [left, top, width, height] })
    }
    if (!isPicture) for (const child of element.children) look(child, things)
  }

  function step(time: number) {
    if (isOver) return
    const things: Sight['things'] = []
    look(document.body, things)
    const now = things.map(({ what }) => what).join(' ')
    if (now !== last) sights.push({ at: time - begin, things })
    last = now
    requestAnimationFrame(step)
  }
  requestAnimationFrame(step)

  window.sights = () => {
    isOver = true
    return sights
  }
}

declare global {
  interface Window {
    sights(): Sight[]
  }
}
