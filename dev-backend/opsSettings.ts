import { type Fields, number } from "./readers";
import { type World, worldState } from "./world";

const setting = (setting_key: string, default_value: number | boolean): Fields => ({
  setting_key,
  value_type: typeof default_value === "boolean" ? "boolean" : "integer",
  value: default_value,
  default_value,
  updated_at: null,
  updated_by: null,
});

/** Limits of gifts and of verification mails. Administrators change them in place. */
export const opsSettings = worldState(() => [
  setting("gift.token_expiry_hours", 72),
  setting("gift.resend_cooldown_seconds", 60),
  setting("gift.max_email_sends", 5),
  setting("gift.refund_notify_recipient", true),
  setting("email_verification.token_expiry_hours", 24),
  setting("email_verification.max_tokens_per_day", 5),
]);

export const opsNumber = (world: World, key: string): number =>
  number(opsSettings(world).find(({ setting_key }) => setting_key === key)?.value);
