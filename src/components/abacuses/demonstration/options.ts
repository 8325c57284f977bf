import cyan from '@/scenes/classroom/zhifayanshi_skill/zhifayanshi_ic_beadsCombination_cyan.png'
import green from '@/scenes/classroom/zhifayanshi_skill/zhifayanshi_ic_beadsCombination_green.png'
import purple from '@/scenes/classroom/zhifayanshi_skill/zhifayanshi_ic_beadsCombination_purple.png'
import yellow from '@/scenes/classroom/zhifayanshi_skill/zhifayanshi_ic_beadsCombination_yellow.png'
import type { AbacusSettings } from '@/utils/host'
import type { BeadSkin } from '../abacusScene/beadPictures'

/* What a user can choose for the demonstration abacus. */

export const setConfigList = [
  {
    value: '1',
    text: '指法一：双手拨珠法（混合法）：右手管本位，左手既管进、退位，也管本位，双手混合拨珠。',
  },
  { value: '2', text: '指法二：双手拨珠法（基本法）：右手管本位，左手管进、退位，双手同时拨珠。' },
  {
    value: '3',
    text: '指法三：双手拨珠法（基本法）：右手管本位，左手管进、退位，拇指拨下珠加、减，双手同时拨珠。',
  },
]

/** `icon` is the picture of the choice, `nIcon` names the bead. */
export const setSkinList: { value: string; icon: string; nIcon: BeadSkin }[] = [
  { value: 'blue', icon: cyan, nIcon: 'zhifayanshi_ic_bead_cyan' },
  { value: 'yellow', icon: yellow, nIcon: 'zhifayanshi_ic_bead_yellow' },
  { value: 'purple', icon: purple, nIcon: 'zhifayanshi_ic_bead_purple' },
  { value: 'green', icon: green, nIcon: 'zhifayanshi_ic_bead_green' },
]

/** `speed` is the seconds that a move takes. */
export const tSpeedList = [
  { label: '慢', value: 'slow', speed: 2 },
  { label: '中', value: 'middle', speed: 1.5 },
  { label: '快', value: 'fast', speed: 0.8 },
]

export const multiList = [
  { label: '前乘', value: 'frontMulti' },
  { label: '后乘', value: 'lastMulti' },
]

/** The choices, as stores and published homework keep them. */
export type AbacusChoices = Partial<
  Pick<AbacusSettings, 'abacusFinger' | 'abacusStyle' | 'abacusSpeed' | 'abacusMulti'>
>

export const skinOf = (style?: string) => setSkinList.find(({ value }) => value === style)?.nIcon

/** The choices as properties of the abacus, which has its own value for what is unknown. */
export const abacusProps = (settings: AbacusChoices) => ({
  fingerType: settings.abacusFinger,
  skin: skinOf(settings.abacusStyle),
  speed: tSpeedList.find(({ value }) => value === settings.abacusSpeed)?.speed,
  multiOrder: settings.abacusMulti,
})
