/*
 * Holds the login form and leads from it to the start page. submit trims the fields, shows the
 * first reminder if something is missing, and otherwise signs in through the store; it moves on
 * only if that succeeded.
 */
import { reactive, ref } from 'vue'
import { useRouter } from 'vue-router'
import { useServerAction } from '@/components/page/useServerAction'
import { useStudentStore } from '@/store/student'
import { toast } from '@/utils/toast'

/** From the filled-in form to the student's first page. */
export function useSignIn() {
  const store = useStudentStore()
  const router = useRouter()
  const { run } = useServerAction()

  const form = reactive({ account: '', password: '' })
  const isAgreePolicy = ref(false)

  function missing() {
    if (!form.account) return '请输入账号'
    if (!form.password) return '请输入密码'
    return isAgreePolicy.value ? '' : '请先阅读并同意协议'
  }

  async function signIn() {
    // The order matters: the user is requested once the login has resolved, and a failure of
    // either keeps the student on this page.
    await store.login(form)
    await store.getUserInfo()
  }

  async function submit() {
    form.account = form.account.trim()
    form.password = form.password.trim()
    const reminder = missing()
    if (reminder) toast('warning', reminder)
    else if (await run(signIn, '登录失败，请稍后再试')) await router.push('/')
  }

  return { form, isAgreePolicy, submit }
}
