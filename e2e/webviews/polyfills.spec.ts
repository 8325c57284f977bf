import { expect, test } from './views'

/** Runs in the page: what the calls give that old web views lack. */
const results = () => [
  [0, 2, -1, -3, -4, 3, 1.7, NaN].map((place) => String(['a', 'b', 'c'].at(place))),
  ['own', 'toString'].map((name) => Object.hasOwn({ own: 1 }, name)),
  '1.5.5'.replaceAll('.', ','),
  'a+a'.replaceAll('a', '[$&]'),
  'a+a'.replaceAll(/a/g, 'b'),
  'ab'.replaceAll('', '-'),
  // A loop over an array meets its items alone.
  Object.keys(Array.prototype),
]

test('what Chromium 80 lacks works there to the letter', async ({ open, service }) => {
  const [old, today] = [await open('Chromium 80'), await open('Chromium of today')]
  for (const view of [old, today]) {
    await view.goto(service.url)
    // The page is there before the app.
    const isOpen = () => view.evaluate(() => !document.querySelector('.unopened'))
    await expect.poll(isOpen).toBe(true)
  }
  expect(await old.evaluate(results)).toEqual(await today.evaluate(results))
})
