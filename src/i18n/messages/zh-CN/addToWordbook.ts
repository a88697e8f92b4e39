/*
 * Supplies the Simplified Chinese text for putting a word into one or more wordbooks, including
 * creating a wordbook on the way. The ids start with library, yet the group is merged into the
 * base catalogue, not the learner one.
 */
import type { addToWordbook as en } from "../en/addToWordbook";

/**
 * The wording keeps two limits apart: a free wordbook holds any number of words, and only the
 * daily additions are capped. In dailyLimitReached the count is the daily allowance, in
 * remainingToday it is what is left, so 20 a day with 5 unused gives 20 in the first and 5 in the
 * second. Chinese needs no plural form, so each .one and .other pair has the same text; edit both
 * together.
 */
export const addToWordbook = {
  "library.addToWordbook.addFailed": "添加失败，请重试",
  "library.addToWordbook.added": "已加入单词本",
  "library.addToWordbook.createFailed": "单词本创建失败，请重试",
  "library.addToWordbook.createNew": "新建单词本",
  "library.addToWordbook.createdAndAdded": "已创建单词本“{{name}}”，并加入了这个单词",
  "library.addToWordbook.customWordbooksPaidOnly":
    "注册会员可以使用默认的“我的单词本”，付费会员可以创建多个自定义单词本。",
  "library.addToWordbook.dailyLimitReachedNoCount":
    "免费单词本容量不限；今天的新增额度已用完，升级付费会员后每日新增不限。",
  "library.addToWordbook.enterName": "请输入单词本名称",
  "library.addToWordbook.loadFailed": "单词本加载失败",
  "library.addToWordbook.loading": "加载中…",
  "library.addToWordbook.myWordbookDefaultName": "我的单词本",
  "library.addToWordbook.namePlaceholder": "输入单词本名称",
  "library.addToWordbook.noCustomWordbooks": "还没有自定义单词本",
  "library.addToWordbook.notWritable": "这个单词本不能添加单词",
  "library.addToWordbook.orAddToExisting": "或加入已有的单词本",
  "library.addToWordbook.quotaLoadFailed": "今日额度加载失败",
  "library.addToWordbook.quotaLoading": "正在加载额度…",
  "library.addToWordbook.retrying": "正在重试…",
  "library.addToWordbook.selectAtLeastOne": "请至少选择一个单词本",
  "library.addToWordbook.sessionExpired": "登录已过期，请重新登录后再试。",
  "library.addToWordbook.submit": "加入",
  "library.addToWordbook.title": "加入单词本",
  "library.addToWordbook.unlimitedDaily": "每日新增不限",
  "library.addToWordbook.dailyLimitReached.one":
    "免费单词本容量不限，每天可新增 {{count}} 个单词。今天的额度已用完，升级付费会员后每日新增不限。",
  "library.addToWordbook.dailyLimitReached.other":
    "免费单词本容量不限，每天可新增 {{count}} 个单词。今天的额度已用完，升级付费会员后每日新增不限。",
  "library.addToWordbook.limitReachedToday.one":
    "今天的 {{count}} 个新增额度已用完，明天恢复；单词本容量不限。",
  "library.addToWordbook.limitReachedToday.other":
    "今天的 {{count}} 个新增额度已用完，明天恢复；单词本容量不限。",
  "library.addToWordbook.remainingToday.one": "今天还可以新增 {{count}} 个单词；单词本容量不限。",
  "library.addToWordbook.remainingToday.other": "今天还可以新增 {{count}} 个单词；单词本容量不限。",
  "library.addToWordbook.wordCount.one": "（{{count}} 词）",
  "library.addToWordbook.wordCount.other": "（{{count}} 词）",
} satisfies Record<keyof typeof en, string>;
