import { type Fields, number, text } from "./readers";
import type { UserRecord } from "./records";
import { type World, worldState } from "./world";

const VOICE_POINTS = "voice_point";

const type = (type_code: string, type_name: string) => ({
  type_code,
  type_name,
  description: null,
  default_validity_days: null,
  spend_priority: 0,
  daily_earn_limit: null,
  max_balance: null,
  // In the store. Voice points are spent by speaking.
  allow_spend: type_code !== VOICE_POINTS,
  is_active: true,
});

const rule = (
  rule_code: string,
  event_type: string,
  amount: number,
  point_type_code = "study",
) => ({
  rule_code,
  event_type,
  point_type_code,
  amount: String(amount),
  validity_days_override: null,
  daily_limit: 1,
  total_limit: null,
  observation_days: null,
  is_active: true,
});

/** Counts the successful calls of a backend function since midnight. */
const task = (task_code: string, task_name: string, call: string, target_value: number) => ({
  task_code,
  task_name,
  call,
  target_value,
  rule_code: `task_${task_code}`,
  is_active: true,
});

/** What there is to earn, and for what. Administrators change it in place. */
export const pointCatalogue = worldState(() => ({
  types: [type("study", "学习积分"), type("event", "活动积分"), type(VOICE_POINTS, "语音点数")],
  rules: [
    rule("task_learn_new_words", "daily_task", 10),
    rule("task_review_words", "daily_task", 10),
    rule("task_reinforcement_sessions", "daily_task", 5),
    rule("share_challenge", "share_review_card", 5),
    rule("referral", "referral_registration", 50),
    rule("voice_monthly", "other", 600, VOICE_POINTS),
    rule("voice_weekly", "other", 750, VOICE_POINTS),
  ],
  tasks: [
    task("learn_new_words", "学习新单词", "learnQueueService.markWordLearning", 10),
    task("review_words", "完成复习", "reviewScheduleService.submitReviewResult", 20),
    task("reinforcement_sessions", "完成强化练习", "submitReviewReinforcementResult", 1),
  ],
}));

/** Other names than these are shown as administrators wrote them. */
const TRANSLATIONS: Record<string, Record<string, string>> = {
  学习积分: { en: "Study points", "zh-TW": "學習積分" },
  活动积分: { en: "Event points", "zh-TW": "活動積分" },
  学习新单词: { en: "Learn new words", "zh-TW": "學習新單詞" },
  完成复习: { en: "Complete review", "zh-TW": "完成複習" },
  完成强化练习: { en: "Complete reinforcement practice", "zh-TW": "完成強化練習" },
};

export const inLanguage = (name: string, locale: string) => TRANSLATIONS[name]?.[locale] ?? name;

const entries = (world: World) => world.records("PointEntry");

/** Writes down what a learner gets or spends: `user_email`, `point_type_code`, `amount`. */
export function addPoints(world: World, entry: Fields & { user_email: string }): void {
  entries(world).create(entry);
  if (entry.point_type_code === VOICE_POINTS) fillWallet(world, entry.user_email, entry.amount);
}

/** Takes back what an entry gave. */
export function reversePoints(world: World, id: string): void {
  const entry = entries(world).get(id);
  if (!entry) return;
  entries(world).update(id, { status: "reversed", amount: 0 });
  if (entry.point_type_code !== VOICE_POINTS) return;
  fillWallet(world, text(entry.user_email), -number(entry.amount));
}

/** Where voice points are kept. */
export const findWallet = (world: World, email: string) => {
  const wallets = world.records("VoiceWallet");
  return wallets.find({ user_email: email }) ?? wallets.create({ user_email: email, points: 20 });
};

function fillWallet(world: World, email: string, amount: unknown): void {
  const wallet = findWallet(world, email);
  const points = Math.max(0, number(wallet.points) + number(amount));
  world.records("VoiceWallet").update(wallet.id, { points });
}

/** The rule that is in force under a code. */
export const activeRule = (world: World, rule_code: string) =>
  pointCatalogue(world).rules.find((entry) => entry.rule_code === rule_code && entry.is_active);

/** Gives what a rule promises, and returns how much that is: nothing while it is switched off. */
export function award(world: World, user_email: string, rule_code: string, more: Fields = {}) {
  const found = activeRule(world, rule_code);
  const amount = Math.trunc(number(found?.amount));
  if (!found || amount <= 0) return 0;
  const { point_type_code, event_type: source_type } = found;
  addPoints(world, { user_email, point_type_code, amount, source_type, rule_code, ...more });
  return amount;
}

/** Exact, also beyond what a number holds. */
export function pointBalance(world: World, { email }: UserRecord, code: string): bigint {
  if (code === VOICE_POINTS) return BigInt(text(findWallet(world, email).points));
  return entries(world)
    .filter({ user_email: email, point_type_code: code })
    .reduce((sum, entry) => sum + BigInt(text(entry.amount)), 0n);
}
