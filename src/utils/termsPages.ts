import type { TermsPage } from '@/config/consentText'
import { settings } from '@/config/settings'
import { openBeside, openOutside } from './page'

/** Where the operator's terms stand, whatever contest server is chosen. */
const addressOf = (name: TermsPage) => `${settings.termsUrl}/packages/${name}.html`

export const openTermsPage = (name: TermsPage) => openBeside(addressOf(name))

export const goAgreement = () => openOutside(settings.agreementUrl || addressOf('services'))
