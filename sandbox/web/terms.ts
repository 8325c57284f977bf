/*
 * Builds the operator's legal pages as complete HTML and serves them from memory. `termsPages`
 * reads the settings, fills them into the texts of `terms`, and lets `page` turn each text into a
 * document. All this happens once, when the handler is made; a request afterwards only looks up
 * its path. A missing setting therefore throws while the service starts, not when somebody opens a
 * page, and a changed setting shows after a restart.
 */
import { setting } from '../settings'
import { Refusal, type Handler } from './http'

interface Terms {
  title: string
  opening: string
  /** Each with its heading first. */
  sections: string[][]
}

/**
 * The keys of this record become the addresses of the pages: `privacy` is served as /privacy.html.
 * Renaming one moves its page, and links to the old address get a 404.
 */
const terms = (short: string, operator: string): Record<string, Terms> => ({
  services: {
    title: `${short}用户服务协议`,
    opening: `欢迎使用${short}。本协议由${operator}（以下称“我们”）与您订立，请在使用前仔细阅读。未成年选手请由监护人陪同阅读；登录即表示您与监护人同意本协议。`,
    sections: [
      [
        '服务内容',
        `${short}为珠心算选手提供赛前训练、在线答题和成绩查询。赛程、题目与评分规则由您报名的比赛主办方制定和公布。`,
      ],
      [
        '账号与密码',
        '账号由主办方根据报名信息开通，仅供选手本人使用，请勿转借。首次登录时请修改初始密码并妥善保管；发现账号异常，请立即与我们联系。',
      ],
      [
        '公平比赛',
        '请独立完成答题。请人代答、使用作弊程序或干扰他人比赛的，主办方可以取消成绩，我们可以停用账号。',
      ],
      [
        '网络与设备',
        '请在赛前完成声音测试，并等待语音题目下载完毕。比赛中网络中断时，已确认的答案会保存在设备上，网络恢复后自动提交；在此之前请勿卸载软件或清除数据。',
      ],
      [
        '知识产权',
        '软件、题目、语音和图画受法律保护。未经权利人书面许可，请勿复制、传播或用于商业用途。',
      ],
      [
        '协议更新与争议解决',
        '协议更新时，我们会在软件内提示；您不同意更新内容的，可以停止使用。本协议适用中华人民共和国法律，争议协商不成的，由我们所在地的人民法院管辖。',
      ],
    ],
  },
  privacy: {
    title: `${short}隐私政策`,
    opening: `${operator}（以下称“我们”）重视您的个人信息。本政策说明我们收集哪些信息、为什么收集，以及您可以怎样管理它们。`,
    sections: [
      [
        '我们收集的信息',
        '登录时使用的手机号；主办方提供的选手姓名、照片和参赛组别；用于识别比赛设备的设备编码；答题内容、用时和成绩；用于排查故障的运行日志。',
        '我们不读取通讯录、位置和相册。',
      ],
      ['信息的用途', '这些信息只用于确认选手身份、组织比赛、保存答案、计算成绩和排除故障。'],
      [
        '信息的共享',
        '答题记录和成绩会提供给您报名的比赛主办方。除法律另有规定或事先取得您的同意外，我们不向其他任何人提供您的个人信息。',
      ],
      [
        '信息的保存与保护',
        '个人信息保存在中华人民共和国境内。密码在传输前加密，只有因工作需要的人员才能接触选手信息。如发生信息安全事件，我们会及时告知您并向主管部门报告。',
      ],
      [
        '您的权利',
        '您可以随时查询、更正或删除个人信息，也可以致电客服注销账号。我们会在十五个工作日内答复。',
      ],
    ],
  },
  childPrivacy: {
    title: `${short}儿童个人信息保护规则`,
    opening: `本规则适用于不满十四周岁的选手，是《${short}隐私政策》的补充。请监护人仔细阅读，并帮助孩子了解其中的内容。`,
    sections: [
      [
        '监护人的同意',
        '孩子使用本软件前，须由监护人阅读并同意本规则。监护人不同意的，请停止使用，并联系主办方安排其他参赛方式。',
      ],
      [
        '只收集必要的信息',
        '我们只收集比赛所必需的信息：报名手机号、选手姓名与照片、设备编码、答题记录和成绩。孩子不需要在软件中填写其他个人信息。',
      ],
      [
        '专门的保护',
        '儿童个人信息由专人负责，查阅须经批准并留有记录。我们不会用这些信息推送广告，也不会公开孩子的照片和联系方式。',
      ],
      [
        '监护人的权利',
        '监护人可以随时要求查询、更正或删除孩子的信息，也可以撤回同意。撤回后，我们会停止收集，并删除不再需要保存的信息。',
      ],
    ],
  },
})

/**
 * The header's bottom padding of 92px and the top margin of -60px on `main` belong together: the
 * white card slides 60px up over the dark band and leaves 32px of it free below the date. The
 * button is positioned absolutely and takes no room, so narrow windows push the heading down to
 * 84px, clear of the button, which ends at about 69px.
 */
const STYLE = `
  body { margin: 0; background: #f7f3ea; color: #293241; line-height: 1.9;
    font: 18px/1.9 "PingFang SC", "Microsoft YaHei", "Noto Sans SC", "Noto Sans CJK SC", sans-serif }
  header { background: #293241; color: #fff; padding: 28px 24px 92px; text-align: center }
  h1, header p { text-wrap: balance }
  h1 { margin: 0; font-size: 32px; line-height: 1.4 }
  header p { margin: 8px 0 0; color: #a9bdf0; font-size: 16px }
  button { position: absolute; top: 24px; left: 24px; padding: 8px 20px; border: 0;
    border-radius: 22px; background: #ffb549; color: #5a2420; font: inherit; line-height: 1.6 }
  main { box-sizing: border-box; max-width: 860px; margin: -60px auto 48px; padding: 36px 48px;
    border-radius: 28px; background: #fff }
  h2 { margin: 32px 0 4px; color: #5a2420; font-size: 22px }
  h2::before { content: ""; display: inline-block; width: 12px; height: 12px; margin-right: 12px;
    border-radius: 50%; background: #ffb549 }
  main p { margin: 8px 0 }
  footer { margin-top: 36px; padding: 16px 24px; border-radius: 18px; background: #fff3dc }
  @media (max-width: 900px) { header { padding-top: 84px } main { margin: -60px 16px 32px; padding: 28px } }
`

/**
 * Reads the dates and the operator's contact details from the settings itself; title, opening and
 * sections come from the caller.
 */
function page({ title, opening, sections }: Terms): string {
  // The first text becomes the heading and each further one a paragraph, so a section with three
  // entries gives one `h2` and two `p`.
  const section = ([heading, ...paragraphs]: string[]) =>
    `<h2>${heading}</h2>${paragraphs.map((text) => `<p>${text}</p>`).join('')}`

  // The button goes back where the window has a history; a page opened in a window of its own has
  // none, so there it tries to close the window.
  return `<!doctype html>
<html lang="zh-CN">
  <head>
    <meta charset="UTF-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${title}</title>
    <style>${STYLE}</style>
  </head>
  <body>
    <header>
      <button onclick="history.length > 1 ? history.back() : window.close()">返回</button>
      <h1>${title}</h1>
      <p>更新日期：${setting('APP_PRIVACY_UPDATED')}　生效日期：${setting('APP_PRIVACY_EFFECTIVE')}</p>
    </header>
    <main>
      <p>${opening}</p>
      ${sections.map(section).join('\n      ')}
      <footer>
        ${setting('APP_OPERATOR')}<br />
        电话：${setting('APP_OPERATOR_PHONE')}　邮箱：${setting('APP_OPERATOR_EMAIL')}<br />
        地址：${setting('APP_OPERATOR_ADDRESS')}
      </footer>
    </main>
  </body>
</html>
`
}

/** The operator's terms, to which the app's consent links lead. */
export function termsPages(): Handler {
  const texts = terms(setting('APP_SHORT_NAME'), setting('APP_OPERATOR'))
  // The slash belongs to the key, because the service cuts off only the area's name:
  // /packages/privacy.html arrives here as /privacy.html.
  const pages = new Map(Object.entries(texts).map(([name, text]) => [`/${name}.html`, page(text)]))

  return ({ response, path }) => {
    const content = pages.get(path)
    // Thrown rather than sent: the service awaits this handler and turns the refusal into a JSON
    // reply with status 404. The path must match exactly, so an address without .html ends here
    // too.
    if (!content) throw new Refusal('404', '页面不存在', 404)
    response.writeHead(200, { 'Content-Type': 'text/html; charset=utf-8' }).end(content)
  }
}
