import type { DrillRequest } from '@/questions/types/drillRequest'
import type { Row } from './field'

interface KindOf<Settings, Record extends object, Around, Name> {
  name: string
  /** What `calc` in the settings stores, if not the name. */
  value?: string
  /** The part of the settings that the fields edit; without it, all settings. */
  record?: Name
  rows: readonly Row<Record, Around>[]
  /** Its request for questions. What can't be asked for fails with a sentence for the user. */
  build?(count: number, settings: Settings): Pick<DrillRequest, 'apiName' | 'apiParams'>
  /** The written form of products and quotients. Choosing such a kind resets the display modes. */
  layout?: 'row' | 'column'
  /** A rule that always holds, also after a load. */
  settle?(record: Record, around: Around): void
}

/** One kind of question, or another page of settings. */
export type Kind<Settings extends object = object, Around = unknown> = [keyof Settings] extends [
  never,
]
  ? KindOf<Settings, object, Around, string>
  : | (KindOf<Settings, Settings, Around, undefined> & { record?: undefined })
    | {
        [Name in keyof Settings]: Settings[Name] extends object
          ? KindOf<Settings, Settings[Name], Around, Name> & { record: Name }
          : never
      }[keyof Settings]
