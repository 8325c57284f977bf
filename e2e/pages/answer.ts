/*
 * Shows a question with one answer box and records each answer that is confirmed. The query is
 * read at the start and picks the classes and the props of the box. Confirmed answers collect in
 * `answers`, and the render writes them as JSON into `data-answers` of the `main` element, where a
 * test can read them.
 */
import '@fontsource-variable/noto-sans-sc'
import { createApp, defineComponent, h, ref } from 'vue'
import InputUnit from '@/components/practice/answer/InputUnit.vue'
import '@/style/index.css'
import { pageScale } from '@/utils/pageScale'

/*
 * A question with its answer box. The address says how it is laid out: `layout` (1, 2), `place`
 * (kb-right, kb-bottom), `rem` (with a remainder key, of this `remType`), `digits` (that an answer may
 * need).
 */
const query = new URLSearchParams(location.search)
const layout = query.get('layout') ?? 1
const place = query.get('place') ?? 'kb-right'
/**
 * Null only if the address has no `rem`; a bare `?rem` is enough to show the key.
 */
const rem = query.get('rem')

document.body.style.setProperty('--base-val', String(pageScale(innerWidth, innerHeight)))

const Page = defineComponent(() => {
  const box = ref<InstanceType<typeof InputUnit>>()
  const answers = ref<string[]>([])
  // `Number(null)` is 0, so a `rem` or `digits` that the address leaves out reaches the box as 0.
  const given = {
    ref: box,
    color: '#ffffff',
    isShowRem: rem !== null,
    remType: Number(rem),
    digits: Number(query.get('digits')),
    // The box is emptied once the answer is noted, so the next answer starts afresh.
    onConfirmCallback(answer: string) {
      answers.value.push(answer)
      box.value?.emptyVal()
    },
  }
  const question = h('h1', { style: 'color: #fff; font-size: calc(117.5 * var(--u))' }, '1,234x56=')

  return () =>
    h('main', { class: 'container-custom', 'data-answers': JSON.stringify(answers.value) }, [
      h('header', { style: 'height: 14.9%' }),
      h('div', { class: `main${layout}`, style: 'flex: 1; min-height: 0; margin: 0 auto' }, [
        h('div', { class: place }, [
          h('div', { class: 'questionContainer', style: 'display: grid; place-items: center' }, [
            question,
          ]),
          h('div', { class: 'answerLayout' }, [
            h('div', { class: 'input-box' }, [h(InputUnit, given)]),
          ]),
        ]),
      ]),
    ])
})

createApp(Page).mount('#app')
