import { adminRoute } from "./en/learner/adminRoute";
import { advanced } from "./en/learner/advanced";
import { audio } from "./en/learner/audio";
import { dashboard } from "./en/learner/dashboard";
import { dictionary } from "./en/learner/dictionary";
import { dictionaryDetail } from "./en/learner/dictionaryDetail";
import { discussion } from "./en/learner/discussion";
import { feedback } from "./en/learner/feedback";
import { frequency } from "./en/learner/frequency";
import { growth } from "./en/learner/growth";
import { learn } from "./en/learner/learn";
import { library } from "./en/learner/library";
import { moduleEdit } from "./en/learner/moduleEdit";
import { nav } from "./en/learner/nav";
import { review } from "./en/learner/review";
import { reviewReinforcement } from "./en/learner/reviewReinforcement";
import { senseEditor } from "./en/learner/senseEditor";
import { siteMenu } from "./en/learner/siteMenu";
import { userMenu } from "./en/learner/userMenu";
import { wordbook } from "./en/learner/wordbook";
import { wordDetail } from "./en/learner/wordDetail";
import { wordDetailContent } from "./en/learner/wordDetailContent";

export const EN_LEARNER_MESSAGES = {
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
};
