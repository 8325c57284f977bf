/*
 * Gives a test `window.show`, which mounts a question display as an app of its own in a new region
 * of the page. Several can thus stand on one page, each with its own props, reports and removal.
 * The `Display` that comes back is the handle to one of them. `window.show` is set only once the
 * font of the digits has loaded, so its presence tells a test that it can begin.
 */
import '@fontsource-variable/noto-sans-sc'
import { createPinia } from 'pinia'
import { createApp, h, shallowReactive, type Component } from 'vue'
import Equation from '@/components/practice/equation/Equation.vue'
import MultiDivisEquation from '@/components/practice/equation/MultiDivisEquation.vue'
import { useCompetitionStore } from '@/store/competition'
import '@/style/index.css'
import { loadTextFonts } from '@/utils/fonts'
import { pageScale } from '@/utils/pageScale'
import { hostWith } from '@/testing/hostWith'

const displays = { Equation, MultiDivisEquation } satisfies Record<string, Component>

export interface Display {
  /** What the display has reported, and at what time. */
  reports: { event: string; seconds?: number; at: number }[]
  change(props: object): void
  play(): void
  pause(): void
  remove(): void
}

/** Shows a question in a region of the page; the size is in design units. */
function show(name: keyof typeof displays, given: object, width = 1100, height = 830): Display {
  const region = document.createElement('section')
  region.style.cssText = `width: calc(${width} * var(--u)); height: calc(${height} * var(--u))`
  document.body.append(region)

  const reports: Display['reports'] = []
  // Makes a listener for one event. `at` is the page's clock in milliseconds, while `seconds` is
  // whatever the event brings along, if anything.
  const report = (event: string) => (seconds?: number) =>
    void reports.push({ event, seconds, at: performance.now() })
  const listeners = { onDtionCallback: report('dtionCallback'), onComplete: report('complete') }
  // Only the props themselves are watched: `change` has to replace an array or object, as a change
  // inside it draws nothing.
  const props = shallowReactive(given)
  let display: Pick<Display, 'play' | 'pause'> | undefined
  const app = createApp(() =>
    h(displays[name] as Component, {
      ...props,
      ...(name === 'Equation' && { width, height, ...listeners }),
      // Vue passes null when the display is removed, so `play` and `pause` do nothing after that.
      ref: (instance: unknown) => (display = instance as typeof display),
    }),
  )
  app.mount(region)

  return {
    reports,
    change: (changed) => void Object.assign(props, changed),
    play: () => display?.play(),
    pause: () => display?.pause(),
    remove: () => {
      // The app goes first, so its components are taken down while their region is still in the
      // page.
      app.unmount()
      region.remove()
    },
  }
}

declare global {
  interface Window {
    show: typeof show
  }
}

hostWith(useCompetitionStore(createPinia()))
document.body.style.setProperty('--base-val', String(pageScale(innerWidth, innerHeight)))
// In the app the digits are there before the first question.
void loadTextFonts('appRegular', ['0123456789,.+-x÷']).then(() => (window.show = show))
