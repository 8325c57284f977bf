/*
 * Builds the entries of the teacher's side menu. The pictures are imported eagerly, so their
 * addresses are at hand when the list is made.
 */
import type { MenuEntry } from '@/components/page/SideMenuLayout.vue'

/** The two pictures of each entry: "home_ic_nor.png", and "home_ic_sel.png" for the current one. */
const pictures = import.meta.glob<string>('/src/scenes/teacher/main/*.png', {
  eager: true,
  import: 'default',
})
/**
 * A name without a file gives undefined and no error.
 */
const picture = (name: string) => pictures[`/src/scenes/teacher/main/${name}.png`]

/**
 * The type also names the pictures unless an icon is given: rewardManage passes "banjiguanli_ic"
 * and so shares the pictures of banjiguanli.
 */
const entry = (type: string, title: string, icon = `${type}_ic`): MenuEntry => ({
  type,
  title,
  picture: picture(`${icon}_nor`),
  selected: picture(`${icon}_sel`),
})

export const levelMenu = [
  entry('home', '首页'),
  entry('publishWork', '发布作业'),
  entry('chakanxuesheng', '查看学生'),
  entry('chakanzuoye', '查看作业'),
  entry('banjiguanli', '班级管理'),
  entry('rewardManage', '奖状管理', 'banjiguanli_ic'),
  entry('set', '设置'),
]
