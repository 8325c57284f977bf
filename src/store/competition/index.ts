import { isEmptyObject } from 'es-toolkit'
import { defineStore } from 'pinia'
import { markRaw, ref, shallowRef, type Ref } from 'vue'
import * as api from '@/api/competition'
import type { CosCredentials, Id, RecycleInfo, SignInBody, TtsItem } from '@/api/competition/types'
import { settings, withoutSlash } from '@/config/settings'
import { getAC } from '@/utils/audios'
import { ServerFailure } from '@/utils/serverFailure'
import { encryptECB } from '@/utils/sm4'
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
import { CompetitionStatusCode } from './status'
import type { TrainStatus } from './trainStatus'

const AVATAR = 11

export const storageKey = 'korvani-competition'

/** Everything that the contest client keeps between its screens. */
export const useCompetitionStore = defineStore('competition', () => {
  const persistence = createPersistence(storageKey)
  const { mutation, setter, persist } = persistence

  const { sealedToken, ...frame } = useFrameState(persistence)
  const accounts = useRememberedAccounts(persistence)
  const progress = useContestProgress(persistence)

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
  const { savedTrainings, ...trainings } = useFinishedTrainings(
    persistence,
    queue,
    session.lastPlayerId,
  )
  const ends = useEndReports(persistence, progress, session.lastPlayerId)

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
  const AC = markRaw(getAC())

  /** The token, while it belongs to the player whose answers wait. */
  function signIn() {
    const isOwn = String(session.userInfo.value.id ?? '') === session.lastPlayerId.value
    return isOwn ? frame.token.value : ''
  }
  const posts = useAnswerPosts(queue, progress, signIn)
  const papers = usePaperEnd(queue, posts, ends, progress, signIn)
  const record = progress.competitionStatus
  const handIn = useHandIn({ record, queue, posts, papers, ends, trainings, signIn })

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

  progress.countAbsence()

  // An older version has stored the address as it was written.
  session.domain.value = withoutSlash(session.domain.value)
  // The content policy lets the page reach only the servers that this build offers.
  if (!settings.servers.some(({ domain }) => domain === session.domain.value)) {
    session.domain.value = settings.competitionDomain
  }

  const SET_FIRST_VISIBLE_RULES = setter(firstVisibleRules)

  /** Counts sign-ins and sign-outs. */
  let visit = 0
  /** What comes after the next one of them must not reach the next player. */
  function whileHere<Reply>(reply: Promise<Reply>): Promise<Reply> {
    const own = visit
    return reply.finally(() => {
      if (own !== visit) throw new ServerFailure('The player has left', { told: true })
    })
  }

  const LOGOUT = mutation(() => {
    visit += 1
    // An open paper goes on.
    progress.countAbsence()
    session.userInfo.value = {}
    session.avatar.value = ''
    frame.token.value = ''
  })

  /** Whoever has left misses nothing. */
  const noteMissing = (what: string) => (error: unknown) => {
    if (error instanceof ServerFailure && error.told) return
    console.error(`The player's ${what} does not come:`, String(error))
  }

  async function getUserAvater() {
    const { id = '' } = session.userInfo.value
    const { body } = await whileHere(api.getFile({ id, objectType: AVATAR }))
    session.SET_AVATAR(body[0]?.uri)
  }

  async function getUserInfo() {
    const { body } = await whileHere(api.getUserInfo())
    session.SET_USERINFO(body)
    // There is a picture that fits everybody: nobody stays outside for want of their own.
    await getUserAvater().catch(noteMissing('picture'))
    return true
  }

  /** The same for whoever can go on without it. */
  const askForPlayer = () => getUserInfo().catch(noteMissing('record'))

  /** Lets a player in. Of two sign-ins that cross, the later one counts. */
  async function enter(call: ReturnType<typeof api.login2>) {
    visit += 1
    const reply = await whileHere(call)
    frame.SET_TOKEN(reply.token ?? '')
    session.ENTER_AREA(reply.body.others.areaId)
    return reply
  }

  /**
   * Signs in to one contest account; resolves once the player's record is here. `onAccepted` hears of
   * the sign-in even if that fails to come.
   */
  async function login(
    account: { loginName: string; password: string; deviceCode: string },
    onAccepted?: (body: SignInBody) => void,
  ) {
    const password = encryptECB(account.password, '')
    const reply = await enter(api.login2({ ...account, password }))
    onAccepted?.(reply.body)
    await getUserInfo()
    return reply
  }

  /** The organisers sign a player in. Without the player's record they are in all the same. */
  async function loginByDeviceCode(device: { deviceCode: string }) {
    const reply = await enter(api.loginByDeviceCode(device))
    accounts.accountName.value = ''
    await whileHere(askForPlayer())
    return reply
  }

  /** Signs out here at once, whatever the server answers. Resolves when it has been told. */
  async function logout() {
    const told = frame.token.value && api.logout()
    AC.stopSound()
    cacheAudioScheduleIds.value = []
    recycleInfo.value = undefined
    LOGOUT()
    try {
      await told
    } catch (error) {
      console.error('The server did not take the sign-out:', String(error))
    }
  }

  async function getAreaConfig(areaId: Id) {
    const { body } = await whileHere(api.getCompetitionArea(areaId))
    // A reply that lacks something takes no voice away.
    session.SET_AREACONFIG({ ...session.areaConfig.value, ...body })
  }

  /** Resolves when the contest can be asked about: nothing is under way, and the player is known. */
  async function settled() {
    await papers.settled()
    if (!frame.token.value || session.userInfo.value.id !== undefined) return
    await askForPlayer()
    if (frame.token.value && session.userInfo.value.id === undefined) session.ENTER_UNKNOWN()
  }

  async function getPlayerResult() {
    const { scheduleId, currentRound } = progress.competitionStatus.value
    const { body } = await api.competitionPlayerResult({ scheduleId, round: currentRound })
    progress.competitionStatus.value.score = body?.score
  }

  /**
   * The organisers are about to run the record's schedule, perhaps once more. Then its paper is fresh:
   * questions, place and time.
   */
  function renewSchedule() {
    const { scheduleId, status, questions } = progress.competitionStatus.value
    const isFresh = status === CompetitionStatusCode.AWAIT_SIGN_IN && isEmptyObject(questions)
    if (isFresh && !records.isAside(scheduleId)) return
    queue.voidAnswers(scheduleId)
    records.voidRecords(scheduleId)
    progress.RENEW_SCHEDULE()
    cacheAudioScheduleIds.value = cacheAudioScheduleIds.value.filter(
      (id) => !sameId(id, scheduleId),
    )
  }

  async function getRecycleInfo() {
    const player = frame.token.value
    const { body } = await api.recycleApi()
    // A reply that was on its way during a sign-out belongs to nobody here.
    if (frame.token.value !== player) return
    const isOwn = sameId(polledSchedule(body), progress.competitionStatus.value.scheduleId)
    if (isOwn && isPlanned(body)) renewSchedule()
    ends.dropOutdatedReports(body)
    recycleInfo.value = body
  }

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
    LOGOUT,

    setFirstVisibleRules: SET_FIRST_VISIBLE_RULES,
    getUserInfo,
    getUserAvater,
    login,
    loginByDeviceCode,
    logout,
    getAreaConfig,
    getPlayerResult,
    getRecycleInfo,
    getCosCredentials: api.getCosCredentials,
  }
})
