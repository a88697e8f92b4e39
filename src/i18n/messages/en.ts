import { a11y } from "./en/a11y";
import { addToWordbook } from "./en/addToWordbook";
import { adminRoute } from "./en/adminRoute";
import { advanced } from "./en/advanced";
import { appUpdate } from "./en/appUpdate";
import { audio } from "./en/audio";
import { auth } from "./en/auth";
import { challengeLanding } from "./en/challengeLanding";
import { challengePlay } from "./en/challengePlay";
import { challengeResult } from "./en/challengeResult";
import { common } from "./en/common";
import { dashboard } from "./en/dashboard";
import { demo } from "./en/demo";
import { dictionary } from "./en/dictionary";
import { dictionaryDetail } from "./en/dictionaryDetail";
import { discussion } from "./en/discussion";
import { feedback } from "./en/feedback";
import { frequency } from "./en/frequency";
import { growth } from "./en/growth";
import { learn } from "./en/learn";
import { legal } from "./en/legal";
import { library } from "./en/library";
import { membershipUpsell } from "./en/membershipUpsell";
import { moduleEdit } from "./en/moduleEdit";
import { nav } from "./en/nav";
import { notFound } from "./en/notFound";
import { preferences } from "./en/preferences";
import { review } from "./en/review";
import { reviewReinforcement } from "./en/reviewReinforcement";
import { senseEditor } from "./en/senseEditor";
import { siteMenu } from "./en/siteMenu";
import { unauthorized } from "./en/unauthorized";
import { userMenu } from "./en/userMenu";
import { verifyEmail } from "./en/verifyEmail";
import { wordDetail } from "./en/wordDetail";
import { wordDetailContent } from "./en/wordDetailContent";
import { wordSensePos } from "./en/wordSensePos";
import { wordbook } from "./en/wordbook";

export const EN_MESSAGES = {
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
};

export type MessageKey = keyof typeof EN_MESSAGES;
