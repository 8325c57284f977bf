/** Puts a text into the clipboard; rejects when the web view does not allow it. */
export async function copyText(text: string) {
  // Only secure pages have the clipboard's own API, and a hall's server speaks plain HTTP.
  if (navigator.clipboard) return navigator.clipboard.writeText(text)

  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true
  field.style.cssText = 'position: fixed; opacity: 0'
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  if (!copied) throw new Error('the clipboard is closed to this page')
}
