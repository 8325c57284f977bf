/*
 * Lists the pictures of the competition scenes and the page of the consent text. Numbered files
 * are built as pairs of name and drawing first, then turned into records for folder(). The consent
 * text is the one entry whose content is paragraphs, not a drawing.
 */
import { loadEnvFile } from 'node:process'
import { consentText } from '../../src/config/consentText'
import { avatarFrame, signIn, stages } from '../drawings/contestDay'
import { account, lock, scoreButton, settingsButton } from '../drawings/controls'
import { leaf, stopwatch, tile } from '../drawings/countdown'
import { ground } from '../drawings/ground'
import { evening } from '../drawings/landscape'
import { board, celebration } from '../drawings/result'
import { trophy } from '../drawings/trophy'
import { folder, type Picture } from './picture'

// Must run before product reads process.env. It runs on import, so drawing any picture needs this
// file: loadEnvFile throws when it is missing.
loadEnvFile('.env.sandbox')
const product = {
  title: process.env.APP_TITLE ?? '',
  shortName: process.env.APP_SHORT_NAME ?? '',
}

const scenes = 'src/scenes'
const login = `${scenes}/competition/login`
const info = `${scenes}/competition/info`
const result = `${scenes}/competition/result`

/**
 * Digit 7 gives ['timer_7', leaf(7)], which ends up as timer_7.png.
 */
const leaves = Array.from({ length: 10 }, (_, digit) => [`timer_${digit}`, leaf(digit)])
/**
 * Stages count from 1 in the file names: the first gives 1-1 for toCome and 1-2 for reached.
 */
const icons = stages.flatMap(({ toCome, reached }, i) => [
  [`${i + 1}-1`, toCome],
  [`${i + 1}-2`, reached],
])

export const competition: Picture[] = [
  { file: `${login}/bg-login.jpg`, width: 1920, content: ground, quality: 84 },
  ...folder(login, 180, { name: account, password: lock }),
  { file: `${info}/bg.jpg`, width: 1920, content: evening, quality: 84 },
  ...folder(info, 192, { btn_set: settingsButton, btn_score: scoreButton, jiangbei: trophy }),
  ...folder(info, 120, Object.fromEntries(leaves)),
  ...folder(info, 240, { timer: stopwatch }),
  ...folder(info, 480, { timer_bg: tile }),
  ...folder(info, 324, { photoborder: avatarFrame }),
  ...folder(info, 420, { sign: signIn }),
  ...folder(`${info}/icons`, 180, Object.fromEntries(icons)),
  { file: `${result}/bg-login2.jpg`, width: 1920, content: celebration, quality: 84 },
  ...folder(result, 1920, { cj: board }),
  {
    file: `${scenes}/policy/policy_content.jpg`,
    width: 1500,
    content: consentText(product),
    quality: 70,
  },
]
