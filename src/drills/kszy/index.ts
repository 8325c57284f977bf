/*
 * Describes a task that is a single text. Without an `exerciseMode` there are no questions to
 * make, so `config` returns the whole record, with the text under `options`, where `read` and
 * `summary` find it.
 */
import { toast } from '@/utils/toast'
import { defineDrill } from '../drill'

interface KszyOptions {
  text: string
}

/** Homework away from the app: its record is the instruction alone. */
export const kszy = defineDrill<KszyOptions>({
  title: '口述作业',
  fresh: () => ({ text: '' }),
  form: () => ({
    kinds: [
      {
        name: '口述作业',
        rows: [
          {
            fields: [
              {
                type: 'note',
                label: '口述家庭作业（如：线下打百子，线下拨珠作业，爸爸妈妈要监督并协助孩子完成）',
              },
            ],
          },
          {
            fields: [
              {
                type: 'text',
                at: 'text',
                longest: 100,
                placeholder: '请输入家庭作业，100字符以内',
              },
            ],
          },
        ],
      },
    ],
  }),
  asks: () => [],
  config({ settings }) {
    // Written back, so that the settings agree with what is saved; a text of blanks becomes empty
    // and is refused below.
    settings.text = settings.text.trim()
    if (settings.text) return { options: { ...settings } }
    toast('warning', '请输入作业内容才可添加作业')
    return undefined
  },
  // A record without a text gives an empty one.
  read: ({ options }) => ({ text: String(options?.text ?? '') }),
  summary: ({ options }) => [`内容：${options?.text ?? ''}`],
})
