/** Where a number begins that may be too long. A text has its quote there. */
const LONG = /[\s:,[]-?\d{16}/
/** Quotes, escaped characters, and numbers of 16 characters or more. */
const TOKEN = /"|\\.|-?\d[\d.eE+-]{15,}/g

const isExact = (token: string) => !/^-?\d+$/.test(token) || Number.isSafeInteger(Number(token))

/**
 * Makes texts of the integers in a JSON text that a number can't hold. Servers count their records
 * with 19 digits: read as numbers, several of them would become one.
 */
export function quoteLongIntegers(json: string): string {
  if (!LONG.test(json)) return json
  let isInText = false
  return json.replace(TOKEN, (token) => {
    if (token === '"') isInText = !isInText
    return token === '"' || isInText || isExact(token) ? token : `"${token}"`
  })
}

/** The number that stands in a text, unless a number can't hold it: so the same id is always the same. */
export const readId = (id: string | number): string | number =>
  Number.isSafeInteger(Number(id)) ? Number(id) : id
