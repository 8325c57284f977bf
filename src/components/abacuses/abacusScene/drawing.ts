import { CanvasRenderer, type Container } from 'pixi.js'
import type { AbacusLayout } from './layout'

/** This renderer makes no code at run time. The check whether it may breaks the content policy. */
class Renderer extends CanvasRenderer {
  override _unsafeEvalCheck() {}
}

/** Draws a stage on a canvas of its own, with as many pixels as are shown. */
export async function createDrawing(stage: Container, { width, height, hasSides }: AbacusLayout) {
  // Not WebGL: that drops every third frame on devices without a graphics processor.
  const renderer = new Renderer()
  await renderer.init({
    width,
    height,
    backgroundAlpha: 0,
    // Its pointer events know no cancelled touch; we need none of the other extensions.
    skipExtensionImports: true,
  })
  const { canvas } = renderer
  let frame = 0
  /** What the canvas shows of the scene, from side to side. */
  let across = width

  function drawNow() {
    // A drawing that still waits must not outlive the renderer.
    cancelAnimationFrame(frame)
    frame = 0
    renderer.render(stage)
  }

  /** Draws in the next frame, and once, whatever has moved. */
  function draw() {
    frame ||= requestAnimationFrame(drawNow)
  }

  const sight = new ResizeObserver(() => {
    const { clientWidth, clientHeight } = canvas
    if (clientWidth === 0) return
    if (hasSides) across = (clientWidth * height) / clientHeight
    stage.x = (across - width) / 2
    renderer.resize(across, height, (clientWidth * devicePixelRatio) / across)
    drawNow()
  })
  sight.observe(canvas)
  // A device that slept may have lost what the canvas showed.
  canvas.addEventListener('contextrestored', draw)

  return {
    canvas,
    draw,
    /** Where a pointer is in the scene. */
    placeOf({ clientX, clientY }: PointerEvent) {
      const box = canvas.getBoundingClientRect()
      return {
        x: ((clientX - box.left) / box.width) * across - stage.x,
        y: ((clientY - box.top) / box.height) * height,
      }
    },
    destroy() {
      sight.disconnect()
      cancelAnimationFrame(frame)
      renderer.destroy({ removeView: true })
    },
  }
}
