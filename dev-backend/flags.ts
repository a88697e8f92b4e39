import { worldState } from "./world";

/** The switches of the growth features; administrators change them in place. */
export const growthFlags = worldState<Record<string, boolean>>(() => ({
  points_enabled: true,
  daily_tasks_enabled: true,
  referral_enabled: true,
  store_enabled: true,
  cash_cards_enabled: true,
  gifting_enabled: true,
  email_sending_enabled: true,
}));
