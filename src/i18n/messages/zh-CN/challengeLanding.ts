import type { challengeLanding as en } from "../en/challengeLanding";

export const challengeLanding = {
  "challengeLanding.accuracy": "",
  "challengeLanding.backHome": "",
  "challengeLanding.challengeButton": "",
  "challengeLanding.comingSoon": "",
  "challengeLanding.completedLine": "",
  "challengeLanding.correctCount": "",
  "challengeLanding.errorGeneric": "",
  "challengeLanding.haveAccount": "",
  "challengeLanding.learnMore": "",
  "challengeLanding.notFound": "",
  "challengeLanding.registerButton": "",
  "challengeLanding.revoked": "",
  "challengeLanding.title": "",
  "challengeLanding.totalQuestions": "",
} satisfies Record<keyof typeof en, string>;
