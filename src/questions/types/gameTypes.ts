/** The kinds of game by `gameType`. Only "emigrated" has lives. */
export const gameTypeFormal = {
  emigrated: { label: '闯关' },
  practice: { label: '练习' },
  athletics: { label: '竞技' },
}

export type GameType = keyof typeof gameTypeFormal
