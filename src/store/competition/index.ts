/*
 * Assembles the contest store out of composables that share one persistence object and read each
 * other's refs. The session's callbacks put answers and record aside when the player changes, and
 * take a kept record up again. Replies to polls pass through getRecycleInfo, which renews a
 * planned schedule and drops outdated end reports before it publishes the poll record. The order
 * of setup matters: later parts take refs that earlier ones have made.
 */
import { isEmptyObject } from 'es-toolkit'
import { defineStore } from 'pinia'
import { markRaw, ref, shallowRef, type Ref } from 'vue'
import * as api from '@/api/competition'
import type { CosCredentials, Id, RecycleInfo, TtsItem } from '@/api/competition/types'
import { settings, withoutSlash } from '@/config/settings'
import { getAC } from '@/utils/audios'
import { useAbacusSettings } from '../base/abacusSettings'
import { useFrameState } from '../base/frame'
import { createPersistence } from '../base/persistence'
import { useRememberedAccounts } from '../base/rememberedAccounts'
import { useSideMenu } from '../base/sideMenu'
import { useAnswerPosts } from './answerPosts'
import { useAnswerQueue } from './answerQueue'
import { useAsideRecords } from './asideRecords'
import { useEndReports } from './endReports'
import { useFinishedTrainings } from './finishedTrainings'
import { useHandIn } from './handIn'
import { sameId } from './paper'
import { usePaperEnd } from './paperEnd'
import { useContestProgress } from './progress'
import { isPlanned, polledSchedule } from './schedule'
import { useSession } from './session'
import { useSignIn } from './signIn'
import { CompetitionStatusCode } from './status'
import type { TrainStatus } from './trainStatus'

export const storageKey = 'korvani-competition'

/** Everything that the contest client keeps between its screens. */
export const useCompetitionStore = defineStore('competition', () => {
  const persistence = createPersistence(storageKey)
  const { mutation, setter, persist } = persistence

  const { sealedToken, ...frame } = useFrameState(persistence)
  const accounts = useRememberedAccounts(persistence)
  const progress = useContestProgress(persistence)

  // These callbacks name `queue`, `records` and `trainStatus`, which are declared further down.
  // That works only as long as useSession keeps them for later: called during setup, they would
  // throw a ReferenceError.
  const session = useSession(persistence, {
    setAside() {
      queue.setAnswersAside()
      records.setRecordAside()
      trainStatus.value = undefined
    },
    takeUp: () => records.takeUpRecord(),
  })
  const records = useAsideRecords(progress, session.lastPlayerId)
  const queue = useAnswerQueue(persistence, progress.competitionStatus, session.lastPlayerId)
  // `savedTrainings` goes to `persist` alone; taken out here, it does not reach the store with the
  // spread of `trainings`.
  const { savedTrainings, ...trainings } = useFinishedTrainings(
    persistence,
    queue,
    session.lastPlayerId,
  )
  const ends = useEndReports(persistence, progress, session.lastPlayerId, signIn)

  const trainStatus: Ref<TrainStatus | undefined> = ref()
  const firstVisibleRules = ref(false)
  const locale = ref('zh_CN')
  const yxllkTime = ref<Record<string, number>>({ 1: 0, 2: 0, 3: 0, 4: 0 })
  /** Schedules whose speech is on the device and reported. */
  const cacheAudioScheduleIds = ref<Id[]>([])
  const recycleInfo = shallowRef<RecycleInfo>()
  const cosCredentials = shallowRef<CosCredentials>()
  const keyboardHeight = ref(0)
  const hasNetwork = ref(true)
  /** Whether the last poll has got through. */
  const hasContact = ref(true)
  // markRaw keeps Vue from wrapping this in a proxy once the store makes its state reactive.
  const AC = markRaw(getAC())

  /** The token, while it belongs to the player whose answers wait. */
  function signIn() {
    // Ids are compared as texts: 7 matches '7'. While a token is there but the user's id is still
    // unknown, '' does not match a last player '7', so the result is empty and countLeft, for one,
    // reports 0.
    const isOwn = String(session.userInfo.value.id ?? '') === session.lastPlayerId.value
    return isOwn ? frame.token.value : ''
  }
  const posts = useAnswerPosts(queue, progress, signIn)
  const papers = usePaperEnd(queue, posts, ends, progress, signIn)
  const record = progress.competitionStatus
  const handIn = useHandIn({ record, queue, posts, papers, ends, trainings, signIn })

  // The keys are the names in storage. Two hold something else than the store shows under that
  // name: `token` takes the sealed token, `finishedTrainings` the saved form. The poll record and
  // the credentials are not among what this call stores.
  persist({
    systemLocalStore: frame.systemLocalStore,
    firstVisibleRules,
    institutions: frame.institutions,
    accountList: accounts.accountList,
    accountName: accounts.accountName,
    yxllkTime,
    competitionList: session.competitionList,
    password: session.password,
    token: sealedToken,
    userInfo: session.userInfo,
    lastPlayerId: session.lastPlayerId,
    avatar: session.avatar,
    domain: session.domain,
    trainAnswers: queue.trainAnswers,
    asideAnswers: queue.asideAnswers,
    asideRecords: records.asideRecords,
    finishedTrainings: savedTrainings,
    endReports: ends.endReports,
    locale,
    competitionStatus: progress.competitionStatus,
    trainStatus,
    cacheAudioScheduleIds,
    areaConfig: session.areaConfig,
  })

  // A restart is treated like a return to a record that was put aside, where takeUpRecord makes
  // the same call.
  progress.countAbsence()

  // An older version has stored the address as it was written.
  session.domain.value = withoutSlash(session.domain.value)
  // The content policy lets the page reach only the servers that this build offers.
  if (!settings.servers.some(({ domain }) => domain === session.domain.value)) {
    // The match is exact, which is why the slash has to be gone before the test.
    session.domain.value = settings.competitionDomain
  }

  const SET_FIRST_VISIBLE_RULES = setter(firstVisibleRules)

  const { whileHere, askForPlayer, actions } = useSignIn(persistence, {
    ...{ token: frame.token, accountName: accounts.accountName, session, progress },
    endVisit() {
      AC.stopSound()
      cacheAudioScheduleIds.value = []
      recycleInfo.value = undefined
    },
  })

  /** Resolves when the contest can be asked about: nothing is under way, and the player is known. */
  async function settled() {
    await papers.settled()
    if (!frame.token.value || session.userInfo.value.id !== undefined) return
    await askForPlayer()
    // Both are looked at again after the wait, since the sign-in may have ended or the id arrived
    // meanwhile.
    if (frame.token.value && session.userInfo.value.id === undefined) session.ENTER_UNKNOWN()
  }

  async function getPlayerResult() {
    const { scheduleId, currentRound } = progress.competitionStatus.value
    const result = api.competitionPlayerResult({ scheduleId, round: currentRound })
    const { body } = await whileHere(result)
    progress.competitionStatus.value.score = body?.score
  }

  /**
   * The organisers are about to run the record's schedule, perhaps once more. Then its paper is fresh:
   * questions, place and time.
   */
  function renewSchedule() {
    const { scheduleId, status, questions } = progress.competitionStatus.value
    const isFresh = status === CompetitionStatusCode.AWAIT_SIGN_IN && isEmptyObject(questions)
    // Polls repeat while a schedule is planned; a record still untouched ends here, so they do not
    // void anything anew. A record kept aside for the same schedule still has to go, however fresh
    // the current one is.
    if (isFresh && !records.isAside(scheduleId)) return
    queue.voidAnswers(scheduleId)
    records.voidRecords(scheduleId)
    progress.RENEW_SCHEDULE()
    cacheAudioScheduleIds.value = cacheAudioScheduleIds.value.filter(
      (id) => !sameId(id, scheduleId),
    )
  }

  /** Polls that have gone out, and the last of them that has its record. Slow ones may overtake. */
  let polls = 0
  // Suppose polls 4 and 5 are out and 5 is read first: `lastRead` is 5, and the reply to 4 is
  // dropped, as 4 < 5. A poll that fails never raises it, so an earlier reply still counts.
  let lastRead = 0

  async function getRecycleInfo() {
    const player = frame.token.value
    const own = (polls += 1)
    const { body } = await api.recycleApi()
    // A reply that was on its way during a sign-out belongs to nobody here.
    if (frame.token.value !== player || own < lastRead) return
    lastRead = own
    const isOwn = sameId(polledSchedule(body), progress.competitionStatus.value.scheduleId)
    // Comes before the poll record is published, so that whoever watches `recycleInfo` finds the
    // schedule already renewed.
    if (isOwn && isPlanned(body)) renewSchedule()
    ends.dropOutdatedReports(body)
    recycleInfo.value = body
  }

  // Later entries win over earlier ones of the same name: `settled` has to stay below the spread
  // of `papers`, whose own `settled` it replaces.
  return {
    ...frame,
    ...accounts,
    ...progress,
    ...queue,
    ...papers,
    ...trainings,
    ...ends,
    ...handIn,
    settled,
    ...session,
    ...useAbacusSettings(persistence),
    ...useSideMenu(persistence, false),
    trainStatus,
    firstVisibleRules,
    locale,
    yxllkTime,
    cacheAudioScheduleIds,
    recycleInfo,
    cosCredentials,
    keyboardHeight,
    hasNetwork,
    hasContact,
    AC,

    SET_TRAINSTATUS: setter(trainStatus),
    SET_TRAINCACHETTS: mutation((speech: TtsItem[]) => {
      if (trainStatus.value) trainStatus.value.trainCacheTts = speech
    }),
    SET_LOCALE: setter(locale),
    SET_CACHEAUDIOSCHEDULEIDS: setter(cacheAudioScheduleIds),
    SET_COSCREDENTIALS: setter(cosCredentials),
    SET_KEYBOARDHEIGHT: setter(keyboardHeight),
    SET_HASNETWORK: setter(hasNetwork),
    SET_YXLLK_TIME: mutation(({ key, value }: { key: string; value: number }) => {
      yxllkTime.value[key] = value
    }),
    SET_FIRST_VISIBLE_RULES,

    setFirstVisibleRules: SET_FIRST_VISIBLE_RULES,
    ...actions,
    getPlayerResult,
    getRecycleInfo,
    getCosCredentials: api.getCosCredentials,
  }
})
