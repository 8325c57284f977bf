import { useI18n } from 'vue-i18n'

/** Writes seconds as whole minutes and seconds: "2分5秒". */
export function useDurationText() {
  const { t } = useI18n()
  return (seconds: number) =>
    `${Math.trunc(seconds / 60)}${t('result2.minute')}${Math.trunc(seconds % 60)}${t('result2.second')}`
}
