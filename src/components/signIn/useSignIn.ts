import { reactive, ref } from 'vue'
import { useRouter } from 'vue-router'
import type { SignInForm } from '@/api/accountCalls'
import { useServerAction } from '@/components/page/useServerAction'
import { toast } from '@/utils/toast'

/** What a sign-in needs of a front end's store. */
export interface SignInStore {
  /** The terms still have to open by themselves. */
  readonly firstVisibleRules: boolean
  setFirstVisibleRules(isFirst: boolean): void
  /** Whether a press with this form only waits for a sign-in that has begun. */
  isSigningIn(form: SignInForm): boolean
  login(form: SignInForm): Promise<unknown>
  logout(): Promise<unknown>
}

/** From the filled-in form to the user's first page. */
export function useSignIn(store: SignInStore) {
  const router = useRouter()
  const { lockUp, refresh } = useServerAction()

  const form = reactive({ account: '', password: '' })
  const isAgreePolicy = ref(false)

  function missing() {
    if (!form.account) return '请输入账号'
    if (!form.password) return '请输入密码'
    return isAgreePolicy.value ? '' : '请先阅读并同意协议'
  }

  async function signIn() {
    // Somebody is still in here if the code of their first page has not come.
    if (!store.isSigningIn(form)) void store.logout()
    await store.login(form)
    // The overlay stays until that code is here.
    await router.push('/')
  }

  async function submit() {
    if (lockUp.value) return
    form.account = form.account.trim()
    form.password = form.password.trim()
    const reminder = missing()
    if (reminder) toast('warning', reminder)
    else await refresh(signIn, '网络连接失败，请稍后再试')
  }

  return { form, isAgreePolicy, submit }
}
