/*
 * What we and our libraries call, and web views of 2020 lack. Loaded before all else. A name that
 * joins here joins `lib` in `src/tsconfig.json` too.
 */
const define = (owner: object, name: string, value: unknown) =>
  name in owner || Object.defineProperty(owner, name, { value, writable: true, configurable: true })

define(Object, 'hasOwn', (owner: unknown, name: PropertyKey) =>
  Object.prototype.hasOwnProperty.call(owner, name),
)

define(Array.prototype, 'at', function <Item>(this: Item[], place: number) {
  const index = Math.trunc(place) || 0
  return this[index < 0 ? this.length + index : index]
})

define(
  String.prototype,
  'replaceAll',
  function (this: string, searched: string | RegExp, replacement: string) {
    const all =
      typeof searched === 'string'
        ? new RegExp(searched.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'), 'g')
        : searched
    return this.replace(all, replacement)
  },
)
