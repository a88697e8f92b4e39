/*
 * Simplified Chinese text around the privacy policy and terms pages.
 */
import type { legal as en } from "../en/legal";

/**
 * Link labels and page titles match but are separate ids.
 */
export const legal = {
  "legal.backToApp": "返回 QuillMere 墨泉阁",
  "legal.contactSupport": "联系客服",
  "legal.effectiveDate": "生效日期：{{date}}",
  "legal.privacyLink": "隐私政策",
  "legal.termsLink": "服务条款",
  "legal.privacy.title": "隐私政策",
  "legal.terms.title": "服务条款",
} satisfies Record<keyof typeof en, string>;
