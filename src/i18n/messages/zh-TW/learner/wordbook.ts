/*
 * Holds the Traditional Chinese texts of the personal wordbook and its dialog for adding words.
 */
import type { wordbook as en } from "../../en/learner/wordbook";

/**
 * empty.description quotes the button text of wordbook.addWord, so the two change together. In the
 * dialog, added is the success message, while addedButton is the shorter button form.
 */
export const wordbook = {
  "wordbook.addWord": "新增單詞",
  "wordbook.searchPlaceholder": "搜尋我的單詞本…",
  "wordbook.title": "我的單詞本",
  "wordbook.addWordDialog.addButton": "新增",
  "wordbook.addWordDialog.addFailed": "新增失敗，請再試一次",
  "wordbook.addWordDialog.added": "已加入你的單詞本",
  "wordbook.addWordDialog.addedButton": "已新增",
  "wordbook.addWordDialog.alreadyInWordbook": "這個單詞已在你的單詞本中",
  "wordbook.addWordDialog.emptyState": "輸入單詞開始搜尋",
  "wordbook.addWordDialog.loading": "載入中…",
  "wordbook.addWordDialog.searchPlaceholder": "搜尋要新增的單詞…",
  "wordbook.addWordDialog.title": "新增單詞到我的單詞本",
  "wordbook.dashboardCard.view": "查看",
  "wordbook.empty.description": "點選「新增單詞」，開始累積自己的詞彙。",
  "wordbook.empty.title": "你的單詞本還是空的",
} satisfies Record<keyof typeof en, string>;
