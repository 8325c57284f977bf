import { useTimeoutFn } from '@vueuse/core'
import { onBeforeUnmount, shallowRef, watch, type Ref } from 'vue'
import type { BeadSkin } from './beadPictures'
import type { AbacusScene } from './scene'

/** Milliseconds until a scene that could not load is tried again. */
const PAUSE = 2000

/**
 * Keeps a scene in a box, which it fills. `creator` gives the function that loads and creates it, or
 * nothing while there is none to show; a change of what it depends on brings another scene.
 */
export function useAbacusScene<Scene extends AbacusScene>(
  box: Readonly<Ref<HTMLElement | null>>,
  creator: () => (() => Promise<Scene>) | undefined,
  skin: () => BeadSkin,
) {
  const scene = shallowRef<Scene>()
  let opening: Promise<void> | undefined
  let scenes = 0

  async function open(element: HTMLElement, create: () => Promise<Scene>) {
    const number = scenes
    const created = await create()
    if (number !== scenes) return created.destroy()
    Object.assign(created.canvas.style, { display: 'block', width: '100%', height: '100%' })
    element.append(created.canvas)
    scene.value = created
  }

  /** Ends when the scene stands, and rejects if it can't load. Another call then tries again. */
  async function load() {
    const create = creator()
    if (!box.value || !create) return
    const own = (opening ??= open(box.value, create))
    try {
      await own
    } catch (error) {
      if (opening === own) opening = undefined
      throw error
    }
  }

  function show() {
    load().catch((error) => {
      console.error('The abacus cannot be shown yet:', String(error))
      again.start()
    })
  }
  const again = useTimeoutFn(show, PAUSE, { immediate: false })

  function close() {
    scenes += 1
    opening = undefined
    scene.value?.destroy()
    scene.value = undefined
  }

  watch([box, creator], () => {
    close()
    show()
  })
  watch([scene, skin], () => void scene.value?.setSkin(skin()))
  onBeforeUnmount(close)

  return { scene, load }
}
