/*
 * Builds the starting mail records: templates, letters already sent and one planned broadcast.
 * They refer to each other by key only: the letters name the `email_verification` template and the
 * plan names `welcome_back`, so a renamed template key has to be changed there too. Placeholders
 * in double braces stay literal text in the templates, while the letters hold wording with the
 * hours already filled in.
 */
import type { StoredRecord } from "../records";
import { seedDates } from "./words";

/**
 * The HTML body is the text body in one paragraph plus a paragraph with the link. The text goes in
 * as it is, so markup characters in it would count as HTML. Extra variable names follow the two
 * common ones: `store_gift` ends up with user_name, link, gifter_name, hours.
 */
const template = (
  template_key: string,
  display_name: string,
  subject: string,
  text_body: string,
  ...variables: string[]
): StoredRecord => ({
  ...seedDates,
  id: `template_${template_key}`,
  template_key,
  display_name,
  category: "transactional",
  subject,
  html_body: `<p>${text_body}</p><p><a href="{{link}}">打开 QuillMere</a></p>`,
  text_body,
  variables: ["user_name", "link", ...variables],
  enabled: true,
  version: 1,
});

/** Editors may word them anew. */
export const seedEmailTemplates = () => [
  template(
    "email_verification",
    "邮箱验证",
    "请验证你的 QuillMere 邮箱",
    "{{user_name}}，你好：点击链接完成邮箱验证，{{hours}} 小时内有效。",
    "hours",
  ),
  template(
    "registration_membership_gift",
    "注册赠送",
    "送你一张 QuillMere 会员卡",
    "{{user_name}}，欢迎你！在“我的卡券”里输入激活码 {{code}}，即可开通会员。",
    "code",
  ),
  template(
    "store_gift",
    "好友赠送卡券",
    "{{gifter_name}} 送你一张会员卡",
    "{{user_name}}，你好：点击链接领取，{{hours}} 小时内有效。",
    "gifter_name",
    "hours",
  ),
  template(
    "reseller_code",
    "代理商激活码",
    "{{reseller_name}}给您的激活码",
    "您的激活码是 {{code}}，在“我的卡券”里输入即可使用。",
    "reseller_name",
    "code",
  ),
  template(
    "challenge_result",
    "挑战成绩",
    "你的 QuillMere 挑战成绩",
    "点击链接，查看你的得分、排名和每道题的详情。",
  ),
  template(
    "welcome_back",
    "欢迎回来",
    "{{user_name}}，该复习了",
    "{{user_name}}，你好：有几个单词快要忘了，花五分钟复习一下吧。",
  ),
];

/** Letters that have arrived. */
export const seedOutbox = (): StoredRecord[] =>
  ["free@example.com", "paid@example.com"].map((recipient_email, index) => ({
    ...seedDates,
    id: `letter_${index + 1}`,
    email_type: "transactional",
    recipient_email,
    status: "sent",
    rendered_subject: "请验证你的 QuillMere 邮箱",
    rendered_text: "点击链接完成邮箱验证，24 小时内有效。",
    template_key: "email_verification",
    provider_key: "smtp2go_primary",
    attempt_count: 1,
    first_sent_at: seedDates.created_date,
  }));

/**
 * The plan carries no wording of its own, just a `template_key` that has to match a template built
 * above.
 */
export const seedEmailPlans = (): StoredRecord[] => [
  {
    ...seedDates,
    id: "plan_welcome_back",
    plan_key: "welcome_back",
    name: "欢迎回来",
    plan_type: "broadcast",
    template_key: "welcome_back",
    schedule_type: "once",
    enabled: true,
    recipients: ["free@example.com", "demo@example.com"],
  },
];
