import { ElMessage } from 'element-plus'
import 'element-plus/es/components/message/style/css'
import { h } from 'vue'
import { WebLink } from './webLink'

interface ToastLink {
  text: string
  /** Only http and https addresses become a link; others leave the plain text. */
  href: string
  /** Texts around the link. */
  before?: string
  after?: string
}

export interface ToastOptions {
  /** Milliseconds; 0 keeps the toast until the user closes it. */
  duration?: number
  /** Follows the text. */
  link?: ToastLink
  customClass?: string
  onClose?: () => void
}

/**
 * Shows a short message over the page; it stays when the screen changes. What is said already is not
 * said twice, since one outage fails many calls: it stays longer.
 */
export function toast(
  kind: 'success' | 'info' | 'warning' | 'error',
  text: string,
  { duration = 3000, link, customClass, onClose }: ToastOptions = {},
) {
  ElMessage({
    type: kind,
    message: link
      ? () =>
          h('b', [text, link.before, h(WebLink, { text: link.text, href: link.href }), link.after])
      : text || '系统错误',
    duration,
    showClose: duration === 0,
    customClass,
    onClose,
    grouping: !onClose,
  })
}

/** Before something that no error of the past may cover. */
export const closeErrors = () => ElMessage.closeAll('error')
