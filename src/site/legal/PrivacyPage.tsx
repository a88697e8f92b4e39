/*
 * Writes out the privacy policy as thirteen numbered sections inside the shared legal layout. The
 * wording is fixed Chinese text in the markup; the title is looked up through translation, and the
 * operator's name, the support address and the address of Stripe's own policy come from the
 * deployment settings. Nothing is fetched and no state is kept, so a change to the policy is a
 * change to this text. It links to the terms, which link back here.
 */
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { deployment } from "@/platform/deployment";
import {
  LegalBulletList,
  LegalIntroduction,
  LegalLayout,
  legalLink,
  LegalSection,
  SupportMail,
} from "./LegalLayout";

/**
 * Section 12 tells readers that the date at the top of the page is that of the latest update. That
 * date is the constant in the layout, so whoever changes the wording here has to change it there
 * too, and it then moves for the terms as well. The age limit of 13 in section 11 also stands in
 * section 2 of the terms, and the two have to agree.
 */
export default function PrivacyPage() {
  // Needed for the title alone. The subtitle, the headings and the paragraphs are literals, so
  // switching the interface language changes the heading of the page and the sentence with the
  // date, but leaves the policy itself in Chinese.
  const { t } = useI18n();
  // Section numbers are typed into the titles, so a section put in after 4 means renumbering 5 to
  // 13 by hand. Bullet items are plain strings, except in section 5, where fragments allow a bold
  // lead before the text. The explicit {" "} keeps a space before a link, since JSX drops a line
  // break together with its indentation. Stripe's policy opens in a new tab without access to this
  // one, while the terms open through the router in the same tab.
  return (
    <LegalLayout title={t("legal.privacy.title")} subtitle="Privacy Policy">
      <LegalIntroduction>
        本政策说明你使用
        QuillMere（墨泉阁）时，我们收集哪些个人信息，为什么收集，怎样保存和保护，以及你可以怎样管理它们。
      </LegalIntroduction>

      <LegalSection title="1. 适用范围">
        <p>
          本政策适用于 {deployment.operatingCompany}（下称“我们”）提供的 QuillMere
          网站、安卓应用和相关服务。
        </p>
        <p>
          付款由支付服务商 Stripe 处理，安卓应用内的购买也可能由 Google Play
          处理。它们如何使用付款信息，适用各自的隐私政策。
        </p>
      </LegalSection>

      <LegalSection title="2. 我们收集的信息">
        <h3>账户与身份信息</h3>
        <LegalBulletList
          items={[
            "邮箱地址，以及你选择填写的姓名；",
            "经过哈希处理的密码，我们看不到密码原文；",
            "账户状态、角色和会员等级。",
          ]}
        />
        <h3>学习与使用信息</h3>
        <LegalBulletList
          items={[
            "你的词库、单词本、复习记录、答题结果和学习时长；",
            "你在词典、讨论和自定义练习中输入的内容；",
            "你使用语音功能时的录音、识别文字和评测结果，以及你打开摄像头时的画面；",
            "对话角色为你记住的内容，例如称呼、兴趣和常犯的错误。",
          ]}
        />
        <h3>付款与会员信息</h3>
        <LegalBulletList
          items={[
            "购买的项目、金额、时间和付款状态；",
            "订阅状态、会员有效期，以及支付服务商给出的交易编号。",
          ]}
        />
        <p>完整的银行卡号和安全码由你直接提交给支付服务商，我们从不保存。</p>
        <h3>技术与日志信息</h3>
        <LegalBulletList
          items={[
            "IP 地址、浏览器和设备类型、访问时间、错误记录；",
            "登录用的会话 Cookie，以及浏览器的本地存储、IndexedDB 和缓存中的数据。",
          ]}
        />
        <h3>客服与沟通</h3>
        <p>你联系我们时，我们会保留往来邮件和其中的信息，以便答复和跟进。</p>
      </LegalSection>

      <LegalSection title="3. 信息的用途">
        <p>我们把这些信息用于：</p>
        <LegalBulletList
          items={[
            "创建账户、验证身份、保持登录；",
            "提供学习、复习、词典、语音和讨论功能；",
            "按你的掌握情况安排学习和复习；",
            "处理付款，开通和管理会员；",
            "发送验证邮件、账户通知和服务通知；",
            "答复咨询，处理反馈；",
            "发现并防止滥用、欺诈和安全问题；",
            "排查故障、改进服务，并履行法律义务。",
          ]}
        />
      </LegalSection>

      <LegalSection title="4. Cookie、本地存储与浏览器数据">
        <p>
          会话 Cookie 让你保持登录。本地存储、IndexedDB
          和缓存保存语言、外观等偏好，以及暂存的单词和音频，让页面打开得更快。
        </p>
        <p>
          你可以在浏览器里清除它们。清除后需要重新登录，偏好会恢复默认，尚未同步的学习记录可能丢失；已经保存到账户的数据不受影响。
        </p>
        <p>
          我们可能用页面统计工具和 Google
          的代码了解访问情况，以及广告带来了多少购买。它们会使用自己的
          Cookie，并收到页面地址、浏览器信息和所购买的套餐。
        </p>
        <p>我们不出售个人信息，也不用它在其他网站向你投放广告。</p>
      </LegalSection>

      <LegalSection title="5. 信息的共享">
        <p>我们只在以下情形中、在必要的范围内共享信息：</p>
        <LegalBulletList
          items={[
            <>
              <strong>支付服务商：</strong>处理付款、订阅、退款和防范欺诈；
            </>,
            <>
              <strong>基础设施服务商：</strong>
              提供主机、数据库、邮件、内容分发，以及语音和人工智能处理；
            </>,
            <>
              <strong>专业顾问：</strong>在法律、财务或审计工作需要时，并要求其保密；
            </>,
            <>
              <strong>主管机关：</strong>依法必须提供，或为保护用户和公众安全所必需时；
            </>,
            <>
              <strong>业务转让：</strong>发生合并、收购或资产转让时，由接收方继续履行本政策。
            </>,
          ]}
        />
        <p>除此之外，未经你同意，我们不会把个人信息提供给他人。</p>
      </LegalSection>

      <LegalSection title="6. 付款处理">
        <p>
          付款页面中的银行卡信息直接传给
          Stripe。我们只收到交易结果、卡片类型、卡号末四位等有限信息，用于确认会员和处理售后。
        </p>
        <p>
          详情请见{" "}
          <a
            href={deployment.paymentPrivacyUrl}
            target="_blank"
            rel="noopener noreferrer"
            className={legalLink}
          >
            Stripe 隐私政策
          </a>
          。
        </p>
      </LegalSection>

      <LegalSection title="7. 保存期限">
        <p>我们只在需要的时间内保存信息：</p>
        <LegalBulletList
          items={[
            "账户和学习数据：在账户存续期间保存；",
            "付款和税务记录：按法律规定的期限保存；",
            "安全日志和备份：保存有限的时间，到期后删除或覆盖；",
            "申请删除后：备份中的残留数据会随备份的正常轮换清除。",
          ]}
        />
      </LegalSection>

      <LegalSection title="8. 信息安全">
        <p>
          我们采用加密传输、密码哈希、权限控制等措施保护信息。没有任何系统能做到绝对安全，请使用不易猜到的密码，并妥善保管。
        </p>
      </LegalSection>

      <LegalSection title="9. 跨境传输">
        <p>
          我们和服务商的服务器可能位于你所在国家或地区以外，当地的数据保护规则可能不同。传输信息时，我们会按适用法律的要求采取保护措施。
        </p>
      </LegalSection>

      <LegalSection title="10. 你的权利与选择">
        <p>依据适用的法律，你可以：</p>
        <LegalBulletList
          items={[
            "了解我们是否在处理你的个人信息，以及如何处理；",
            "查阅并取得个人信息的副本；",
            "更正不准确或不完整的信息；",
            "要求删除账户和个人信息；",
            "限制或反对某些处理活动；",
            "撤回已经给出的同意，撤回前的处理不受影响；",
            "向所在地的数据保护机构投诉。",
          ]}
        />
        <p>
          行使权利时，我们可能需要先核实你的身份。法律要求保存，或涉及他人权利的信息，可能无法完全按要求删除或提供。
        </p>
      </LegalSection>

      <LegalSection title="11. 儿童隐私">
        <p>
          本服务不面向未满 13
          周岁的儿童，我们也不会有意收集他们的信息。监护人如果发现儿童向我们提供了个人信息，请联系{" "}
          <SupportMail />
          ，我们会尽快删除。
        </p>
      </LegalSection>

      <LegalSection title="12. 政策的更新">
        <p>我们可能更新本政策。页首的生效日期表示最近一次更新的时间，重大变更会另行通知。</p>
      </LegalSection>

      <LegalSection title="13. 联系我们">
        <p>对本政策或个人信息的处理有疑问，请写信到：</p>
        <p>
          <SupportMail />
        </p>
        <p>
          使用本服务的规则，请见
          <Link to="/terms" className={legalLink}>
            《服务条款》
          </Link>
          。
        </p>
      </LegalSection>
    </LegalLayout>
  );
}
