/*
 * Holds the Traditional Chinese texts for adding a word to wordbooks, including creating a book
 * and running into the daily quota. The keys start with "library.", yet the section is spread into
 * the base table, not the learner one.
 */
import type { addToWordbook as en } from "../en/addToWordbook";

/**
 * Keys ending in .one and .other are the two count forms of one message. Chinese wording doesn't
 * change with number, so both hold the same text and must be edited together. With count 12,
 * wordCount gives "（12 詞）", brackets included. customWordbooksPaidOnly quotes the name in
 * myWordbookDefaultName, so renaming the default book means changing both.
 */
export const addToWordbook = {
  "library.addToWordbook.addFailed": "加入失敗，請再試一次",
  "library.addToWordbook.added": "已加入單詞本",
  "library.addToWordbook.createFailed": "單詞本建立失敗，請再試一次",
  "library.addToWordbook.createNew": "建立新單詞本",
  "library.addToWordbook.createdAndAdded": "已建立單詞本「{{name}}」，並加入這個單詞",
  "library.addToWordbook.customWordbooksPaidOnly":
    "註冊會員可以使用預設的「我的單詞本」，付費會員可以建立多個自訂單詞本。",
  "library.addToWordbook.dailyLimitReachedNoCount":
    "免費單詞本容量不限；今天的新增額度已用完，升級付費會員後每日新增不限。",
  "library.addToWordbook.enterName": "請輸入單詞本名稱",
  "library.addToWordbook.loadFailed": "單詞本載入失敗",
  "library.addToWordbook.loading": "載入中…",
  "library.addToWordbook.myWordbookDefaultName": "我的單詞本",
  "library.addToWordbook.namePlaceholder": "輸入單詞本名稱",
  "library.addToWordbook.noCustomWordbooks": "還沒有自訂單詞本",
  "library.addToWordbook.notWritable": "這個單詞本不能加入單詞",
  "library.addToWordbook.orAddToExisting": "或加入現有的單詞本",
  "library.addToWordbook.quotaLoadFailed": "今日額度載入失敗",
  "library.addToWordbook.quotaLoading": "正在載入額度…",
  "library.addToWordbook.retrying": "正在重試…",
  "library.addToWordbook.selectAtLeastOne": "請至少選擇一個單詞本",
  "library.addToWordbook.sessionExpired": "登入已過期，請重新登入後再試。",
  "library.addToWordbook.submit": "加入",
  "library.addToWordbook.title": "加入單詞本",
  "library.addToWordbook.unlimitedDaily": "每日新增不限",
  "library.addToWordbook.dailyLimitReached.one":
    "免費單詞本容量不限，每天可新增 {{count}} 個單詞。今天的額度已用完，升級付費會員後每日新增不限。",
  "library.addToWordbook.dailyLimitReached.other":
    "免費單詞本容量不限，每天可新增 {{count}} 個單詞。今天的額度已用完，升級付費會員後每日新增不限。",
  "library.addToWordbook.limitReachedToday.one":
    "今天的 {{count}} 個新增額度已用完，明天恢復；單詞本容量不限。",
  "library.addToWordbook.limitReachedToday.other":
    "今天的 {{count}} 個新增額度已用完，明天恢復；單詞本容量不限。",
  "library.addToWordbook.remainingToday.one": "今天還可以新增 {{count}} 個單詞；單詞本容量不限。",
  "library.addToWordbook.remainingToday.other": "今天還可以新增 {{count}} 個單詞；單詞本容量不限。",
  "library.addToWordbook.wordCount.one": "（{{count}} 詞）",
  "library.addToWordbook.wordCount.other": "（{{count}} 詞）",
} satisfies Record<keyof typeof en, string>;
