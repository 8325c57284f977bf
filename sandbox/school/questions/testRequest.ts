import { questionCalls } from './index'

/** Answers the app's requests as if they had travelled; tests put it in the HTTP client's place. */
export async function request({ url, data }: { url: string; data: unknown }) {
  const answer = questionCalls('/drills/student')[`POST ${url}`]
  return { code: 0, data: answer({ body: JSON.parse(JSON.stringify(data)) }) }
}
