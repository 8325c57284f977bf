/** The player of all sound. */
export interface AudioCtrl {
  /** Plays a named sound, or a spoken list one after another. */
  sound(res: string | string[], soundSpeed?: number, remote?: boolean): Promise<void>
  stopSound(): void
  pause(): void
  resume(): void
}

/** Plays nothing. */
const silent: AudioCtrl = {
  sound: () => Promise.resolve(),
  stopSound() {},
  pause() {},
  resume() {},
}

export const getAC = () => silent
