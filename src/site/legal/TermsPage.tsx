/*
 * Writes out the terms of service as seventeen numbered sections, built from the same layout,
 * section, list and mail link as the privacy policy. The title goes through translation and the
 * body is fixed Chinese text. The operator's name in section 1 and the support address in sections
 * 3, 7 and 17 come from the deployment settings, so another deployment changes them without
 * touching the wording.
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
 * The text restates facts that the program settles elsewhere, and nothing ties the two together:
 * monthly and yearly subscriptions that renew, one-time memberships of 30 and 365 days that do
 * not, and cancelling through the payment provider's customer page. When one of these changes,
 * sections 5 to 7 have to be rewritten by hand, and the date in the layout moved, since section 16
 * promises a new date with a new version.
 */
export default function TermsPage() {
  // Supplies the translated title; the layout asks for its own translation of the sentence with
  // the date.
  const { t } = useI18n();
  // Children arrive inside the layout's zh-CN wrapper, so the sections need no language mark of
  // their own. Sections 3 and 7 place the mail link in the middle of a sentence, which works
  // because it renders a bare inline anchor. Where a space is wanted next to it at a line's end,
  // it is written as {" "}, or JSX would drop it.
  return (
    <LegalLayout title={t("legal.terms.title")} subtitle="Terms of Service">
      <LegalIntroduction>
        本条款说明你使用
        QuillMere（墨泉阁）时双方的权利和义务。注册账户或使用本服务，即表示你已阅读并接受本条款；如果不同意，请不要使用本服务。
      </LegalIntroduction>

      <LegalSection title="1. 服务提供方与适用范围">
        <p>
          本服务由 {deployment.operatingCompany}（下称“我们”）提供。本条款所说的“服务”，包括
          QuillMere 的网站、安卓应用，以及其中的学习、复习、词典、语音、讨论和会员功能。
        </p>
      </LegalSection>

      <LegalSection title="2. 使用资格">
        <p>你应当具备订立本条款所需的法律行为能力。本服务不面向未满 13 周岁的儿童。</p>
        <p>未成年人须经监护人同意，并在监护人指导下使用。未经授权，请不要替他人注册账户。</p>
      </LegalSection>

      <LegalSection title="3. 账户注册与安全">
        <p>注册时请填写真实、能收到邮件的邮箱地址。我们会用它验证账户、发送重要通知。</p>
        <p>
          请妥善保管密码，不要与他人共用。除非能证明账户被盗用，通过你的账户进行的操作视为你本人的行为。发现账户被他人使用，请立即写信到{" "}
          <SupportMail /> 告诉我们。
        </p>
      </LegalSection>

      <LegalSection title="4. 服务内容">
        <p>QuillMere 帮助你学习和复习英语词汇，查词典，练习口语，并和其他学习者讨论。</p>
        <p>
          部分释义、例句、讲解、题目和音频由自动化程序、人工智能或外部数据生成，可能有错误或遗漏。重要场合请另行核对。发现问题时，欢迎反馈给我们。
        </p>
        <p>学习效果因人而异。我们不承诺你会取得某个考试成绩，或达到其他特定结果。</p>
      </LegalSection>

      <LegalSection title="5. 免费功能与付费会员">
        <p>
          免费账户可以使用基本功能，但在可用词库、每日新学单词数、单词本和进阶功能等方面有限制。付费会员在有效期内可以使用对应等级的功能，具体内容以购买时页面所列为准。
        </p>
        <p>
          会员到期、取消或退款后，账户恢复为免费版。已有的学习数据不会因此立即删除，但超出免费范围的功能将无法继续使用。
        </p>
      </LegalSection>

      <LegalSection title="6. 付款、订阅与自动续费">
        <h3>自动续费的订阅</h3>
        <p>
          订阅分为按月和按年两种。除非你在下一周期开始前取消，支付服务商会在每个周期开始时，按当时有效的价格从你的付款方式中扣款。
        </p>
        <p>
          你可以随时从账户页面进入支付服务商的客户页面，取消续费。取消通常在已付费的周期结束时生效，在此之前会员功能照常可用。
        </p>
        <h3>一次性购买</h3>
        <p>30 天和 365 天会员是一次性购买，不会自动续费，到期后自行终止。</p>
        <p>价格调整时，我们会提前通知。新价格不影响你已经付费的周期。</p>
      </LegalSection>

      <LegalSection title="7. 取消与退款">
        <p>取消订阅后，你可以继续使用会员功能，直到已付费的周期结束。</p>
        <p>会员开通后不予退款，法律另有规定的除外。</p>
        <p>
          如有重复扣款、未经授权的扣款或扣款错误，请联系 <SupportMail />
          ，我们会核实并处理。退款获准后，相应的会员时间可能终止或缩短。
        </p>
      </LegalSection>

      <LegalSection title="8. 使用规范">
        <p>使用本服务时，你不得：</p>
        <LegalBulletList
          items={[
            "从事违法活动，或侵犯他人的合法权益；",
            "绕过会员限制、访问控制或其他安全措施；",
            "批量复制、抓取或传播题库、词库和其他专有内容；",
            "用自动化手段发出异常请求，给服务造成过重负担；",
            "传播恶意代码，或冒充他人、冒充我们；",
            "进行其他损害本服务或其他用户的活动。",
          ]}
        />
      </LegalSection>

      <LegalSection title="9. 知识产权与用户内容">
        <p>
          本服务的软件、界面、词汇内容、题目和标识，归我们或相应的权利人所有。你可以为个人学习使用它们，但不得用于其他商业目的。
        </p>
        <p>
          你自己写下的单词本、笔记、评论等内容，权利仍归你。为了提供服务，你授予我们一项有限的许可，让我们可以存储、处理这些内容，并在你选择公开的范围内展示。
        </p>
      </LegalSection>

      <LegalSection title="10. 外部服务">
        <p>
          本服务的运行依靠一些外部服务，包括支付处理、主机托管、数据库、邮件发送和内容分发。它们各有自己的条款，也可能出现我们无法控制的中断。
        </p>
      </LegalSection>

      <LegalSection title="11. 服务变更与可用性">
        <p>
          我们会不断改进服务，也可能增加、调整或停止某些功能。影响较大的变更，我们会尽量提前告知。
        </p>
        <p>维护、故障或网络问题可能造成服务暂时中断。我们会尽力恢复，但不保证服务永不中断。</p>
      </LegalSection>

      <LegalSection title="12. 账户的暂停与终止">
        <p>你可以随时停止使用本服务，也可以写信要求删除账户。</p>
        <p>
          如果你严重或多次违反本条款，或者你的使用给他人或服务带来风险，我们可以限制、暂停或终止你的账户。条件允许时，我们会说明原因，并给你申诉的机会。
        </p>
      </LegalSection>

      <LegalSection title="13. 免责声明">
        <p>
          在法律允许的范围内，本服务按现状提供。我们不就内容的准确完整、服务的持续可用，或服务适合某一特定用途作出明示或默示的保证。
        </p>
      </LegalSection>

      <LegalSection title="14. 责任限制">
        <p>
          在法律允许的范围内，我们不对间接损失、利润损失或数据丢失负责。我们因本服务承担的赔偿总额，不超过索赔事由发生前
          12 个月内你向我们支付的费用。
        </p>
        <p>依法不能排除或限制的责任，不受本条影响。</p>
      </LegalSection>

      <LegalSection title="15. 适用法律与争议解决">
        <p>
          本条款适用服务提供方所在地的法律。发生争议时，请先与我们协商；协商不成的，提交服务提供方所在地有管辖权的法院解决。你所在地的法律赋予消费者的强制性权利不受影响。
        </p>
      </LegalSection>

      <LegalSection title="16. 条款的更新">
        <p>
          我们可能更新本条款，并在本页公布新版本和生效日期。重大变更会以适当方式另行通知。更新生效后继续使用本服务，即表示接受新的条款。
        </p>
      </LegalSection>

      <LegalSection title="17. 联系我们">
        <p>对本条款有疑问，请写信到：</p>
        <p>
          <SupportMail />
        </p>
        <p>
          我们如何处理个人信息，请见
          <Link to="/privacy" className={legalLink}>
            《隐私政策》
          </Link>
          。
        </p>
      </LegalSection>
    </LegalLayout>
  );
}
