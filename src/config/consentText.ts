/** A page of the terms on the web. */
export type TermsPage = 'services' | 'privacy' | 'childPrivacy'

/** A stretch of text; with `page` it links to that page. */
interface TextRun {
  text: string
  bold?: boolean
  page?: TermsPage
}

/** Without runs: an empty line. */
export type Paragraph = TextRun[]

interface Product {
  title: string
  shortName: string
}

/** What a user is asked to agree to before the first sign-in. */
export function consentText({ title, shortName }: Product): Paragraph[] {
  const document = (words: string, page: TermsPage, prefix = ''): TextRun[] => [
    { text: `《${shortName}${prefix}`, bold: true },
    { text: words, bold: true, page },
    { text: '》', bold: true },
  ]

  return [
    [],
    [
      {
        text: `目前仅可使用${title}（以下简称“${shortName}”）的基本服务：用训练平台的选手账号和密码登录。基本服务需要连接网络，并会获取您上传的数据。`,
      },
    ],
    [
      {
        text: `如需使用全部服务，例如登录${shortName}的比赛训练平台，请点击“同意”。点击“同意”，即表示您已阅读并接受`,
      },
      ...document('服务协议', 'services', '用户'),
      ...document('隐私政策', 'privacy'),
      { text: '和' },
      ...document('儿童隐私政策', 'childPrivacy'),
      { text: '，并同意以下内容：' },
    ],
    [{ text: '1. 为了实现基本功能，我们会收集和使用必要的信息。' }],
    [
      {
        text: '2. 经您明确授权，我们可能会获取您的手机号码，用来协助您登录。您可以拒绝授权，也可以随时撤回授权。',
      },
    ],
    [
      {
        text: '3. 我们采取符合行业标准的安全措施保护您的个人信息，防止信息在未经授权的情况下被访问、披露、使用、修改，或者损坏、丢失。',
      },
    ],
    [
      {
        text: `4. 未经您同意，除${shortName}的开发者及其关联公司外，我们不会与任何公司、组织或个人共享您的个人信息。`,
      },
    ],
    [{ text: '5. 您可以查询、更正、删除您的个人信息，也可以注销账号。' }],
    [],
  ]
}
