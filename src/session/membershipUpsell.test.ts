import { expect, test } from "vitest";
import { getMembershipUpsellMessage } from "./membershipUpsell";

const DEFAULT = "该功能为付费会员专属，升级即可解锁。";
const required = (fields = {}) => ({ status: 403, data: { membership_required: true, ...fields } });

test.each([
  [
    "a code as message",
    { data: { error: "membership_required", message: "membership_required" } },
    {},
    DEFAULT,
  ],
  ["a sentence for learners", required({ message: "仅限会员" }), {}, "仅限会员"],
  ["the feature as message", required({ feature: "can_X", message: "can_X" }), {}, DEFAULT],
  [
    "custom wordbooks",
    required({ feature: "create_custom_wordbook" }),
    {},
    "注册用户可以使用默认的“我的单词本”；付费会员可以创建多个自定义单词本。",
  ],
  [
    "the daily limit",
    required({ reason: "daily_add_words_limit_reached" }),
    {},
    "免费版单词本总容量不限，每天可以新增规定数量的单词；升级付费会员后每日新增不限。",
  ],
  ["a reason beside the body", { reason: "membership_required" }, {}, DEFAULT],
  ["a body in the response", { response: { data: { membership_required: true } } }, {}, DEFAULT],
  ["a bare 403", { status: 403 }, {}, null],
  ["a bare 403 that is trusted", { status: 403 }, { trustBareStatus: true }, DEFAULT],
  ["a lost session", { status: 401 }, { trustBareStatus: true }, null],
])("%s", (_case, error, options, text) => {
  expect(getMembershipUpsellMessage(error, options)).toBe(text);
});
