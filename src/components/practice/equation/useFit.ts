import { useResizeObserver } from '@vueuse/core'
import { onMounted, ref, watch, type Ref, type WatchSource } from 'vue'
import { loadTextFonts } from '@/utils/fonts'

interface Options {
  box: Readonly<Ref<HTMLElement | null>>
  content: Readonly<Ref<HTMLElement | null>>
  /** A change calls for a new fit. */
  source: WatchSource
  /** Which of the two ratios of box to content counts. */
  choose?: (width: number, height: number) => number
}

/**
 * The factor that brings a question into its box; nothing is ever enlarged. It is measured before
 * the question is drawn, in sizes that the factor itself does not change.
 */
export function useFit({ box, content, source, choose = Math.min }: Options) {
  const scaleRatio = ref(1)

  function measure() {
    if (!box.value || !content.value) return
    const { offsetWidth, offsetHeight } = content.value
    const { clientWidth, clientHeight } = box.value
    const ratio = choose(clientWidth / offsetWidth, clientHeight / offsetHeight)
    scaleRatio.value = ratio > 0 && ratio < 1 ? ratio : 1
  }

  function fit() {
    measure()
    if (!content.value) return
    const { fontFamily } = getComputedStyle(content.value)
    // A font that can't be had leaves its stand-in, which has to fit as well.
    void loadTextFonts(fontFamily, [content.value.textContent]).then(measure, measure)
  }

  onMounted(fit)
  watch(source, fit, { flush: 'post' })
  useResizeObserver(box, measure)

  return scaleRatio
}
