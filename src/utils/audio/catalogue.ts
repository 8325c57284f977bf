/** A sound that ships with the app. */
export interface BuiltInSound {
  name: string
  /** Address of its file. */
  src: string
}

/**
 * Resolved at build time, so the pattern must be a literal. It maps each path, relative to this
 * file, to the address of the built file; `no-inline` keeps short sounds from becoming data URLs.
 */
const files = import.meta.glob<string>('../../scenes/{sound,gamesound}/*.{mp3,wav}', {
  query: '?url&no-inline',
  import: 'default',
  eager: true,
})

/**
 * The path built here must equal a key of `files` letter for letter: 'sound/jia.mp3' becomes
 * '../../scenes/sound/jia.mp3'.
 */
const table = (sounds: [name: string, file: string][]): BuiltInSound[] =>
  sounds.map(([name, file]) => ({ name, src: files[`../../scenes/${file}`] }))

/** The built-in sounds, in the order in which they load. */
export const catalogue = table([
  ['test', 'sound/test.mp3'],
  ['timekeepend', 'sound/jishijieshu.mp3'],
  ['答案等于', 'sound/daandengyu.mp3'],
  ['答案等于-快', 'sound/daandengyu-quick.mp3'],
  ['写答案', 'sound/xiedaan.mp3'],
  ['案', 'sound/an.mp3'],
  ['等', 'sound/deng.mp3'],
  ['第', 'sound/di.mp3'],
  ['答', 'sound/da.mp3'],
  ['写', 'sound/xie.mp3'],
  ['请', 'sound/qing.mp3'],
  ['于', 'sound/yu.mp3'],
  ['题', 'sound/ti.mp3'],
  ['十', 'sound/10.mp3'],
  ['百', 'sound/100.mp3'],
  ['千', 'sound/1000.mp3'],
  ['万', 'sound/10000.mp3'],
  ['亿', 'sound/100000000.mp3'],
  ['+', 'sound/jia.mp3'],
  ['-', 'sound/jian.mp3'],
  ['x', 'sound/chengyi.mp3'],
  ['÷', 'sound/chuyi.mp3'],
  ['dududoo', 'sound/dududoo.mp3'],
  ['chaaa', 'gamesound/chaaa.mp3'],
  ['wing', 'gamesound/wing.wav'],
  ['gong', 'gamesound/gong.mp3'],
  ['wudong', 'gamesound/wudong.mp3'],
  ['button', 'gamesound/button.mp3'],
  ['win', 'gamesound/win.wav'],
  ['fail', 'gamesound/fail.mp3'],
  ['fail2', 'gamesound/fail2.mp3'],
  ['fail3', 'gamesound/fail3.mp3'],
  ['fail4', 'gamesound/fail4.mp3'],
  ['burii', 'gamesound/burii.mp3'],
  ['no', 'gamesound/no.mp3'],
  ['yes', 'gamesound/yes.mp3'],
  ['du', 'sound/du.mp3'],
  ...Array.from('0123456789', (digit): [string, string] => [digit, `sound/${digit}.mp3`]),
  ['点', 'sound/dian.mp3'],
  ['拨去', 'sound/boqu.mp3'],
])

/**
 * Names must be unique: of two equal ones, the later would win here.
 */
const builtIn = new Map(catalogue.map((sound) => [sound.name, sound]))

/**
 * Undefined means that the name is no built-in sound; the library then takes it for the words and
 * speed of a recording.
 */
export const builtInSound = (name: string) => builtIn.get(name)
