import type { TermsPage } from '@/config/consentText'
import { settings } from '@/config/settings'
import { leaveFor } from './page'

/** Leaves the app for one of the operator's terms pages, whatever contest server is chosen. */
export const openTermsPage = (name: TermsPage) =>
  leaveFor(`${settings.termsUrl.replace(/\/$/, '')}/packages/${name}.html`)
