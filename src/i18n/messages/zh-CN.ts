import type { MessageKey } from "./en";
import { a11y } from "./zh-CN/a11y";
import { addToWordbook } from "./zh-CN/addToWordbook";
import { adminRoute } from "./zh-CN/adminRoute";
import { advanced } from "./zh-CN/advanced";
import { appUpdate } from "./zh-CN/appUpdate";
import { audio } from "./zh-CN/audio";
import { auth } from "./zh-CN/auth";
import { challengeLanding } from "./zh-CN/challengeLanding";
import { challengePlay } from "./zh-CN/challengePlay";
import { challengeResult } from "./zh-CN/challengeResult";
import { common } from "./zh-CN/common";
import { dashboard } from "./zh-CN/dashboard";
import { demo } from "./zh-CN/demo";
import { dictionary } from "./zh-CN/dictionary";
import { dictionaryDetail } from "./zh-CN/dictionaryDetail";
import { discussion } from "./zh-CN/discussion";
import { feedback } from "./zh-CN/feedback";
import { frequency } from "./zh-CN/frequency";
import { growth } from "./zh-CN/growth";
import { learn } from "./zh-CN/learn";
import { legal } from "./zh-CN/legal";
import { library } from "./zh-CN/library";
import { membershipUpsell } from "./zh-CN/membershipUpsell";
import { moduleEdit } from "./zh-CN/moduleEdit";
import { nav } from "./zh-CN/nav";
import { notFound } from "./zh-CN/notFound";
import { preferences } from "./zh-CN/preferences";
import { review } from "./zh-CN/review";
import { reviewReinforcement } from "./zh-CN/reviewReinforcement";
import { senseEditor } from "./zh-CN/senseEditor";
import { siteMenu } from "./zh-CN/siteMenu";
import { unauthorized } from "./zh-CN/unauthorized";
import { userMenu } from "./zh-CN/userMenu";
import { verifyEmail } from "./zh-CN/verifyEmail";
import { wordDetail } from "./zh-CN/wordDetail";
import { wordDetailContent } from "./zh-CN/wordDetailContent";
import { wordSensePos } from "./zh-CN/wordSensePos";
import { wordbook } from "./zh-CN/wordbook";

export const ZH_CN_MESSAGES = {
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
