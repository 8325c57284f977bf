import { h, type FunctionalComponent } from 'vue'
import { openOutside } from './page'

/** An address that a server has sent: only one of the web becomes a link, others leave the plain text. */
export const WebLink: FunctionalComponent<{ text: string; href: string }> = ({ text, href }) => {
  if (!/^https?:\/\//i.test(href)) return text
  const onClick = (event: MouseEvent) => {
    event.preventDefault()
    openOutside(href)
  }
  return h('a', { href, onClick }, text)
}
WebLink.props = ['text', 'href']
