import type { MessageKey } from "./en";
import { a11y } from "./zh-TW/a11y";
import { addToWordbook } from "./zh-TW/addToWordbook";
import { adminRoute } from "./zh-TW/adminRoute";
import { advanced } from "./zh-TW/advanced";
import { appUpdate } from "./zh-TW/appUpdate";
import { audio } from "./zh-TW/audio";
import { auth } from "./zh-TW/auth";
import { challengeLanding } from "./zh-TW/challengeLanding";
import { challengePlay } from "./zh-TW/challengePlay";
import { challengeResult } from "./zh-TW/challengeResult";
import { common } from "./zh-TW/common";
import { dashboard } from "./zh-TW/dashboard";
import { demo } from "./zh-TW/demo";
import { dictionary } from "./zh-TW/dictionary";
import { dictionaryDetail } from "./zh-TW/dictionaryDetail";
import { discussion } from "./zh-TW/discussion";
import { feedback } from "./zh-TW/feedback";
import { frequency } from "./zh-TW/frequency";
import { growth } from "./zh-TW/growth";
import { learn } from "./zh-TW/learn";
import { legal } from "./zh-TW/legal";
import { library } from "./zh-TW/library";
import { membershipUpsell } from "./zh-TW/membershipUpsell";
import { moduleEdit } from "./zh-TW/moduleEdit";
import { nav } from "./zh-TW/nav";
import { notFound } from "./zh-TW/notFound";
import { preferences } from "./zh-TW/preferences";
import { review } from "./zh-TW/review";
import { reviewReinforcement } from "./zh-TW/reviewReinforcement";
import { senseEditor } from "./zh-TW/senseEditor";
import { siteMenu } from "./zh-TW/siteMenu";
import { unauthorized } from "./zh-TW/unauthorized";
import { userMenu } from "./zh-TW/userMenu";
import { verifyEmail } from "./zh-TW/verifyEmail";
import { wordDetail } from "./zh-TW/wordDetail";
import { wordDetailContent } from "./zh-TW/wordDetailContent";
import { wordSensePos } from "./zh-TW/wordSensePos";
import { wordbook } from "./zh-TW/wordbook";

export const ZH_TW_MESSAGES = {
  ...a11y,
  ...addToWordbook,
  ...adminRoute,
  ...advanced,
  ...appUpdate,
  ...audio,
  ...auth,
  ...challengeLanding,
  ...challengePlay,
  ...challengeResult,
  ...common,
  ...dashboard,
  ...demo,
  ...dictionary,
  ...dictionaryDetail,
  ...discussion,
  ...feedback,
  ...frequency,
  ...growth,
  ...learn,
  ...legal,
  ...library,
  ...membershipUpsell,
  ...moduleEdit,
  ...nav,
  ...notFound,
  ...preferences,
  ...review,
  ...reviewReinforcement,
  ...senseEditor,
  ...siteMenu,
  ...unauthorized,
  ...userMenu,
  ...verifyEmail,
  ...wordDetail,
  ...wordDetailContent,
  ...wordSensePos,
  ...wordbook,
} satisfies Record<MessageKey, string>;
