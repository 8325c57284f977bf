import type { ElMessageBoxOptions } from 'element-plus'
import { h } from 'vue'
import { tellFailure } from './tellFailure'
import { toast } from './toast'

const COMMON = { title: '提示', confirmButtonText: '确定', cancelButtonText: '取消' }

/** A tenth of a sign-in screen's code, which needs no dialog: so it comes after that screen. */
export const loadMessageBox = async () => (await import('./messageBox')).ElMessageBox

interface BoxOptions extends ElMessageBoxOptions {
  /** Takes the box away, as if the user had declined: what it speaks of is gone. */
  signal?: AbortSignal
}

/** Resolves with whether the user has agreed; fails when no network brings the box. */
async function open(kind: 'alert' | 'confirm', text: string, options: BoxOptions = {}) {
  const { signal, ...others } = options
  const box = await loadMessageBox()
  if (signal?.aborted) return false

  const message: ElMessageBoxOptions['message'] = ({ close }) => {
    signal?.addEventListener('abort', close)
    return h('p', text)
  }
  return box[kind](message, { ...COMMON, ...others }).then(
    () => true,
    () => false,
  )
}

/** Asks a question; false when the user declines. */
export const ask = (text: string, options?: BoxOptions): Promise<boolean> =>
  // The back key changes the address, and would take the box away without any answer.
  open('confirm', text, { closeOnHashChange: false, ...options }).catch((error: unknown) => {
    tellFailure(error, { text: '网络连接失败，请稍后再试' })
    return false
  })

let leaving: Promise<boolean> | undefined

/** Asks whether to leave: once, however often the way out is pressed. */
export function beforeLeavingDialog(msg?: unknown, signal?: AbortSignal): Promise<boolean> {
  leaving ??= ask(typeof msg === 'string' ? msg : '请确认是否离开？', { signal }).finally(() => {
    leaving = undefined
  })
  return leaving
}

/** Shows a sentence until the user has read it. */
export async function showAlert(text: string, options?: ElMessageBoxOptions) {
  await open('alert', text, options).catch(() => toast('error', text))
}
