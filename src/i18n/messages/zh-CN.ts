/*
 * Assembles the base Simplified Chinese catalogue: text for sign-in, challenges, legal pages,
 * preferences and other shared parts. Its required ids come from MessageKey, while the learner,
 * site, admin and voice catalogues are separate exports with their own key sets.
 */
import type { MessageKey } from "./en";
import { a11y } from "./zh-CN/a11y";
import { addToWordbook } from "./zh-CN/addToWordbook";
import { appUpdate } from "./zh-CN/appUpdate";
import { auth } from "./zh-CN/auth";
import { challengeLanding } from "./zh-CN/challengeLanding";
import { challengePlay } from "./zh-CN/challengePlay";
import { challengeResult } from "./zh-CN/challengeResult";
import { common } from "./zh-CN/common";
import { demo } from "./zh-CN/demo";
import { legal } from "./zh-CN/legal";
import { membershipUpsell } from "./zh-CN/membershipUpsell";
import { notFound } from "./zh-CN/notFound";
import { preferences } from "./zh-CN/preferences";
import { unauthorized } from "./zh-CN/unauthorized";
import { verifyEmail } from "./zh-CN/verifyEmail";
import { wordSensePos } from "./zh-CN/wordSensePos";

/**
 * A new group needs both an import and a spread; with the spread left out, its required ids are
 * reported missing here.
 */
export const ZH_CN_MESSAGES = {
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
} satisfies Record<MessageKey, string>;
