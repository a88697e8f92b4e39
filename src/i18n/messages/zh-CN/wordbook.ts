/*
 * Mirrors the ids of ../en/wordbook: the wordbook page, its add-word dialog, dashboard card and
 * empty state.
 */
import type { wordbook as en } from "../en/wordbook";

/**
 * learner/wordbook is checked against a different English module, so a key change in one pair is
 * not enforced on the other.
 */
export const wordbook = {
  "wordbook.addWord": "",
  "wordbook.searchPlaceholder": "",
  "wordbook.title": "",
  "wordbook.addWordDialog.addButton": "",
  "wordbook.addWordDialog.addFailed": "",
  "wordbook.addWordDialog.added": "",
  "wordbook.addWordDialog.addedButton": "",
  "wordbook.addWordDialog.alreadyInWordbook": "",
  "wordbook.addWordDialog.emptyState": "",
  "wordbook.addWordDialog.loading": "",
  "wordbook.addWordDialog.searchPlaceholder": "",
  "wordbook.addWordDialog.title": "",
  "wordbook.dashboardCard.view": "",
  "wordbook.empty.description": "",
  "wordbook.empty.title": "",
} satisfies Record<keyof typeof en, string>;
