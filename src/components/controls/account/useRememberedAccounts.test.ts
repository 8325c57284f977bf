/*
 * Runs useRememberedAccounts on a store that already holds one account enciphered with another
 * key. The tests remember further accounts, then check which names are offered and what the store
 * keeps.
 */
import { expect, it } from 'vitest'
import { runInApp } from '@/testing/mountApp'
import { crypto } from '@/utils/crypto'
import { useRememberedAccounts, type AccountRow } from './useRememberedAccounts'

function start() {
  const { result, store } = runInApp(useRememberedAccounts, {
    prepare: (store) => {
      const value = crypto.encrypt('abroad', 'the key of an older build')
      store.accountList = [{ value, password: value }]
    },
  })
  const search = (text: string) => {
    let found: AccountRow[] = []
    // querySearch delivers its rows before it returns; if it did so later, found would still be
    // empty on the next line.
    result.querySearch(text, (rows) => (found = rows))
    return found
  }
  return { ...result, store, search }
}

it('offers the accounts that begin with the text, the last one at the end', () => {
  const { remember, search, passwordOf } = start()
  remember('ab123', 'first')
  remember('xab1', 'second')
  remember('Abc', 'third')
  const names = (text: string) => search(text).map(({ value }) => value)

  expect(names('')).toEqual(['ab123', 'xab1', 'Abc'])
  expect(names('AB')).toEqual(['ab123', 'Abc'])
  expect(names('b')).toEqual([])
  // The rows carry their passwords enciphered, and passwordOf turns that of Abc back into text.
  expect(search('abc').map(passwordOf)).toEqual(['third'])
})

it('neither offers nor trips over an account that an older key enciphered', () => {
  const { remember, search, store } = start()
  expect(search('')).toEqual([])
  remember('ab123', 'first')
  expect(search('a')).toHaveLength(1)
  // Neither the name nor the password may be readable in the store.
  expect(JSON.stringify(store.accountList)).not.toMatch(/ab123|first/)
})
