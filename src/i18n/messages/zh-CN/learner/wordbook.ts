/*
 * Simplified Chinese text for the learner's own wordbook, its empty state and the dialog that
 * searches for words to add.
 */
import type { wordbook as en } from "../../en/learner/wordbook";

/**
 * addButton is the action and addedButton the finished state; alreadyInWordbook covers a word that
 * was there before.
 */
export const wordbook = {
  "wordbook.addWord": "添加单词",
  "wordbook.searchPlaceholder": "搜索我的单词本…",
  "wordbook.title": "我的单词本",
  "wordbook.addWordDialog.addButton": "添加",
  "wordbook.addWordDialog.addFailed": "添加失败，请重试",
  "wordbook.addWordDialog.added": "已加入你的单词本",
  "wordbook.addWordDialog.addedButton": "已添加",
  "wordbook.addWordDialog.alreadyInWordbook": "这个单词已在你的单词本中",
  "wordbook.addWordDialog.emptyState": "输入单词开始搜索",
  "wordbook.addWordDialog.loading": "加载中…",
  "wordbook.addWordDialog.searchPlaceholder": "搜索要添加的单词…",
  "wordbook.addWordDialog.title": "添加单词到我的单词本",
  "wordbook.dashboardCard.view": "查看",
  "wordbook.empty.description": "点击“添加单词”，开始积累自己的词汇。",
  "wordbook.empty.title": "你的单词本还是空的",
} satisfies Record<keyof typeof en, string>;
