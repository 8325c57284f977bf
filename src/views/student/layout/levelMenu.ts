/*
 * Holds the entries of the student's side menu, in the order of the array. Each pairs a type with
 * a Chinese title and an imported picture; the type need not match the title, as with
 * oneLessonOnePractice and 心算闯关.
 */
import abacusApplication from '@/scenes/student/main/abacusApplication_ic.png'
import intellectGame from '@/scenes/student/main/intellectGame_ic.png'
import myWork from '@/scenes/student/main/myWork_ic.png'
import oneLessonOnePractice from '@/scenes/student/main/oneLessonOnePractice_ic.png'
import set from '@/scenes/student/main/set_ic.png'
import type { MenuEntry } from '@/components/page/SideMenuLayout.vue'

export const levelMenu: MenuEntry[] = [
  { type: 'myWork', title: '我的作业', picture: myWork },
  { type: 'oneLessonOnePractice', title: '心算闯关', picture: oneLessonOnePractice },
  { type: 'abacusApplication', title: '珠算应用', picture: abacusApplication },
  { type: 'intellectGame', title: '启智游戏', picture: intellectGame },
  { type: 'set', title: '设置', picture: set },
]
