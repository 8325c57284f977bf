import { shallowReactive } from 'vue'
import type { StudentAwardSummary, StudentUserData } from '@/api/student/types'
import type { CertificateTexts } from '@/components/certificates/drawCertificate'
import { recordsOf } from '@/utils/recordsOf'

/** One certificate of the personal page. */
export interface AwardItem extends CertificateTexts {
  /** Its picture, once it has been drawn. */
  imgUrl: string
}

/** What teachers have awarded, then what the student achieves by being there. */
export const awardItems = (
  { rewardList }: Pick<StudentUserData, 'rewardList'>,
  { awardList }: Pick<StudentAwardSummary, 'awardList'>,
): AwardItem[] =>
  [
    ...recordsOf(rewardList).map(({ title, description, conclusion, create_time }) => ({
      title,
      description,
      conclusion,
      date: create_time,
      active: true,
      useCustom: true,
    })),
    ...recordsOf(awardList).map(({ name, date, active }) => ({
      title: name,
      date,
      active: Boolean(active),
    })),
  ].map((texts) => shallowReactive({ ...texts, imgUrl: '' }))
