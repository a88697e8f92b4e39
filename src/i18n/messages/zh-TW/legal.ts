/*
 * Labels the legal pages and links in Traditional Chinese. Link and title texts are separate keys
 * with equal wording.
 */
import type { legal as en } from "../en/legal";

export const legal = {
  "legal.backToApp": "返回 QuillMere 墨泉阁",
  "legal.contactSupport": "聯絡客服",
  "legal.effectiveDate": "生效日期：{{date}}",
  "legal.privacyLink": "隱私權政策",
  "legal.termsLink": "服務條款",
  "legal.privacy.title": "隱私權政策",
  "legal.terms.title": "服務條款",
} satisfies Record<keyof typeof en, string>;
