import { a11y } from "./en/a11y";
import { addToWordbook } from "./en/addToWordbook";
import { appUpdate } from "./en/appUpdate";
import { auth } from "./en/auth";
import { challengeLanding } from "./en/challengeLanding";
import { challengePlay } from "./en/challengePlay";
import { challengeResult } from "./en/challengeResult";
import { common } from "./en/common";
import { demo } from "./en/demo";
import { legal } from "./en/legal";
import { membershipUpsell } from "./en/membershipUpsell";
import { notFound } from "./en/notFound";
import { preferences } from "./en/preferences";
import { unauthorized } from "./en/unauthorized";
import { verifyEmail } from "./en/verifyEmail";
import { wordSensePos } from "./en/wordSensePos";

export const EN_MESSAGES = {
  ...a11y,
  ...addToWordbook,
  ...appUpdate,
  ...auth,
  ...challengeLanding,
  ...challengePlay,
  ...challengeResult,
  ...common,
  ...demo,
  ...legal,
  ...membershipUpsell,
  ...notFound,
  ...preferences,
  ...unauthorized,
  ...verifyEmail,
  ...wordSensePos,
};

export type MessageKey = keyof typeof EN_MESSAGES;
