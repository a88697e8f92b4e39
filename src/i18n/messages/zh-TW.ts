/*
 * Assembles the Traditional Chinese base table: shared words, sign-in, challenges, legal and
 * similar sections. MessageKey, a type from the English module, lists the keys that have to be
 * present.
 */
import type { MessageKey } from "./en";
import { a11y } from "./zh-TW/a11y";
import { addToWordbook } from "./zh-TW/addToWordbook";
import { appUpdate } from "./zh-TW/appUpdate";
import { auth } from "./zh-TW/auth";
import { challengeLanding } from "./zh-TW/challengeLanding";
import { challengePlay } from "./zh-TW/challengePlay";
import { challengeResult } from "./zh-TW/challengeResult";
import { common } from "./zh-TW/common";
import { demo } from "./zh-TW/demo";
import { legal } from "./zh-TW/legal";
import { membershipUpsell } from "./zh-TW/membershipUpsell";
import { notFound } from "./zh-TW/notFound";
import { preferences } from "./zh-TW/preferences";
import { unauthorized } from "./zh-TW/unauthorized";
import { verifyEmail } from "./zh-TW/verifyEmail";
import { wordSensePos } from "./zh-TW/wordSensePos";

/**
 * Adding a section takes both an import and a spread here. With the spread forgotten, its keys
 * count as missing and the build fails, provided MessageKey already includes them.
 */
export const ZH_TW_MESSAGES = {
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
