import { advancedContentFunctions } from "./advancedContent";
import { audioFunctions, audioRoutes } from "./audio";
import { challengesFunctions, challengesRoutes } from "./challenges";
import { dictionaryFunctions } from "./dictionary";
import { discussionsFunctions } from "./discussions";
import { growthFunctions } from "./growth";
import { learnQueueFunctions } from "./learnQueue";
import { reinforcementFunctions } from "./reinforcement";
import { reviewScheduleFunctions } from "./reviewSchedule";
import { sessionFunctions } from "./session";
import { textTasksFunctions } from "./textTasks";
import type { FunctionTable, Routes } from "./types";
import { vocabulariesFunctions } from "./vocabularies";
import { wordbooksFunctions } from "./wordbooks";
import { wordsFunctions } from "./words";

export const functions: FunctionTable = {
  ...sessionFunctions,
  ...wordsFunctions,
  ...audioFunctions,
  ...dictionaryFunctions,
  ...wordbooksFunctions,
  ...advancedContentFunctions,
  ...discussionsFunctions,
  ...learnQueueFunctions,
  ...vocabulariesFunctions,
  ...reviewScheduleFunctions,
  ...reinforcementFunctions,
  ...challengesFunctions,
  ...growthFunctions,
  ...textTasksFunctions,
};

export const familyRoutes: Routes[] = [audioRoutes, challengesRoutes];
