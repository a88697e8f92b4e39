/*
 * Builds the flat Simplified Chinese catalogue for the learner screens by spreading one group per
 * feature into a single object. The merge adds no prefix, so ids come through exactly as the
 * groups spell them. The English set is imported as a type only: it dictates the required keys
 * without bringing its text in at run time.
 */
import type { EN_LEARNER_MESSAGES } from "./en.learner";
import { adminRoute } from "./zh-CN/learner/adminRoute";
import { advanced } from "./zh-CN/learner/advanced";
import { audio } from "./zh-CN/learner/audio";
import { dashboard } from "./zh-CN/learner/dashboard";
import { dictionary } from "./zh-CN/learner/dictionary";
import { dictionaryDetail } from "./zh-CN/learner/dictionaryDetail";
import { discussion } from "./zh-CN/learner/discussion";
import { feedback } from "./zh-CN/learner/feedback";
import { frequency } from "./zh-CN/learner/frequency";
import { growth } from "./zh-CN/learner/growth";
import { learn } from "./zh-CN/learner/learn";
import { library } from "./zh-CN/learner/library";
import { moduleEdit } from "./zh-CN/learner/moduleEdit";
import { nav } from "./zh-CN/learner/nav";
import { review } from "./zh-CN/learner/review";
import { reviewReinforcement } from "./zh-CN/learner/reviewReinforcement";
import { senseEditor } from "./zh-CN/learner/senseEditor";
import { siteMenu } from "./zh-CN/learner/siteMenu";
import { userMenu } from "./zh-CN/learner/userMenu";
import { wordbook } from "./zh-CN/learner/wordbook";
import { wordDetail } from "./zh-CN/learner/wordDetail";
import { wordDetailContent } from "./zh-CN/learner/wordDetailContent";

/**
 * If two groups ever define the same id, the later spread wins without an error. The check reports
 * an English id that is missing from the merge, but not a surplus id that arrives through a
 * spread.
 */
export const ZH_CN_LEARNER_MESSAGES = {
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
