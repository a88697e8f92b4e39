/**
 * Turns the codes of growth flags and reward events into Chinese labels, falling back to the code
 * itself. The flag lookup accepts own keys only, so a code such as "toString" cannot pick up an
 * inherited member.
 */
const GROWTH_FLAG_LABELS: Readonly<Record<string, string>> = {
  points_enabled: "积分系统（Phase 1）",
  daily_tasks_enabled: "每日任务（Phase 3）",
  referral_enabled: "邀请奖励（Phase 3）",
  store_enabled: "积分商城（Phase 4）",
  cash_cards_enabled: "现金卡券（Phase 4）",
  gifting_enabled: "赠送系统（Phase 5）",
};

/** The backend decides which flags exist; one that is new here shows its code. */
export const growthFlagLabel = (code: string) =>
  (Object.hasOwn(GROWTH_FLAG_LABELS, code) && GROWTH_FLAG_LABELS[code]) || code;

export const REWARD_EVENT_TYPES = [
  { value: "daily_task", label: "每日任务" },
  { value: "daily_task_all_complete", label: "全部任务完成" },
  { value: "share_review_card", label: "分享成绩卡" },
  { value: "referral_registration", label: "邀请注册" },
  { value: "referral_first_payment", label: "邀请首次付费" },
  { value: "other", label: "其他" },
];

/**
 * "other" gives 其他, while a type missing from the list comes back unchanged.
 */
export const rewardEventLabel = (type: string) =>
  REWARD_EVENT_TYPES.find(({ value }) => value === type)?.label ?? type;
