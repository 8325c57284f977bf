import { ref } from 'vue'
import { useRouter } from 'vue-router'

/** The two pages of a tool from the practice menu: its settings, and behind them what they start. */
export function useToolPages(stop: () => void) {
  const router = useRouter()
  const pageType = ref<'main' | 'info'>('main')

  function close() {
    if (pageType.value === 'main') return void router.replace({ name: 'abacusApplication' })
    stop()
    pageType.value = 'main'
  }

  return { pageType, close }
}
