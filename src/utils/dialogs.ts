import { ElMessageBox } from 'element-plus'
import 'element-plus/es/components/message-box/style/css'

/** Asks whether to leave; false when the user declines. */
export async function beforeLeavingDialog(msg?: unknown): Promise<boolean> {
  try {
    await ElMessageBox.confirm(typeof msg === 'string' ? msg : '请确认是否离开？', '提示', {
      confirmButtonText: '确定',
      cancelButtonText: '取消',
      // The back button changes the address before anyone is asked.
      closeOnHashChange: false,
    })
    return true
  } catch {
    return false
  }
}

/** Shows a sentence until the user has read it. */
export const showAlert = (text: string) =>
  ElMessageBox.alert(text, '提示', { confirmButtonText: '确定' }).catch(() => {})
