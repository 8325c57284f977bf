import { createI18n } from 'vue-i18n'
import { messages } from './messages'

const LOCALES = ['zh_CN', 'en_US', 'ko_KR', 'ja_JP', 'zh_TW'] as const

/** The message translator. Keys are flat: the dot in `login.title` belongs to the key. */
export const createTranslator = (locale: string) =>
  createI18n({
    legacy: false,
    locale,
    fallbackLocale: LOCALES[0],
    messages: Object.fromEntries(LOCALES.map((code) => [code, messages])),
    messageResolver: (table, key) => (table as Record<string, string>)[key] ?? null,
  })
