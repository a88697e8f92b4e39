/*
 * Builds the flat Traditional Chinese table for the learner pages by spreading one object per
 * section. The English table is imported only as a type: it sets which keys must exist and adds
 * nothing at run time.
 */
import type { EN_LEARNER_MESSAGES } from "./en.learner";
import { adminRoute } from "./zh-TW/learner/adminRoute";
import { advanced } from "./zh-TW/learner/advanced";
import { audio } from "./zh-TW/learner/audio";
import { dashboard } from "./zh-TW/learner/dashboard";
import { dictionary } from "./zh-TW/learner/dictionary";
import { dictionaryDetail } from "./zh-TW/learner/dictionaryDetail";
import { discussion } from "./zh-TW/learner/discussion";
import { feedback } from "./zh-TW/learner/feedback";
import { frequency } from "./zh-TW/learner/frequency";
import { growth } from "./zh-TW/learner/growth";
import { learn } from "./zh-TW/learner/learn";
import { library } from "./zh-TW/learner/library";
import { moduleEdit } from "./zh-TW/learner/moduleEdit";
import { nav } from "./zh-TW/learner/nav";
import { review } from "./zh-TW/learner/review";
import { reviewReinforcement } from "./zh-TW/learner/reviewReinforcement";
import { senseEditor } from "./zh-TW/learner/senseEditor";
import { siteMenu } from "./zh-TW/learner/siteMenu";
import { userMenu } from "./zh-TW/learner/userMenu";
import { wordbook } from "./zh-TW/learner/wordbook";
import { wordDetail } from "./zh-TW/learner/wordDetail";
import { wordDetailContent } from "./zh-TW/learner/wordDetailContent";

/**
 * The check catches a missing key but not a surplus one, because keys that arrive by spread escape
 * the excess-property test. If two sections held the same key, the later spread would win
 * silently. Watch this for review and reviewReinforcement, whose keys share the "review." prefix.
 */
export const ZH_TW_LEARNER_MESSAGES = {
  ...adminRoute,
  ...advanced,
  ...audio,
  ...dashboard,
  ...dictionary,
  ...dictionaryDetail,
  ...discussion,
  ...feedback,
  ...frequency,
  ...growth,
  ...learn,
  ...library,
  ...moduleEdit,
  ...nav,
  ...review,
  ...reviewReinforcement,
  ...senseEditor,
  ...siteMenu,
  ...userMenu,
  ...wordDetail,
  ...wordDetailContent,
  ...wordbook,
} satisfies Record<keyof typeof EN_LEARNER_MESSAGES, string>;
