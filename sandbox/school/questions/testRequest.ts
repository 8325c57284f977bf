import { questionCalls } from './index'

/** Answers the app's requests as if they had travelled; tests put it in the HTTP client's place. */
export async function request({ url, data }: { url: string; data: unknown }) {
  const { signedIn } = questionCalls('/drills/student')
  const answer = signedIn![`POST ${url}`] as (call: { body: unknown }) => unknown
  return { code: 0, data: answer({ body: JSON.parse(JSON.stringify(data)) }) }
}
