import { advancedContentFunctions } from "./words/advancedContent";
import { audioFunctions, audioRoutes } from "./words/audio";
import { challengesFunctions, challengesRoutes } from "./study/challenges";
import { dictionaryFunctions } from "./words/dictionary";
import { discussionsFunctions } from "./words/discussions";
import { growthFunctions } from "./account/growth";
import { learnQueueFunctions } from "./study/learnQueue";
import { reinforcementFunctions } from "./study/reinforcement";
import { reviewScheduleFunctions } from "./study/reviewSchedule";
import { sessionFunctions } from "./account/session";
import { textTasksFunctions } from "./words/textTasks";
import type { FunctionTable, Routes } from "./types";
import { vocabulariesFunctions } from "./study/vocabularies";
import { wordbooksFunctions } from "./study/wordbooks";
import { wordsFunctions } from "./words/words";

/** One table of all; a name given twice would silently lose one of the two functions. */
function join(tables: readonly FunctionTable[]): FunctionTable {
  const joined: FunctionTable = {};
  for (const [name, handler] of tables.flatMap((table) => Object.entries(table))) {
    if (Object.hasOwn(joined, name)) throw new Error(`Two functions are called ${name}`);
    joined[name] = handler;
  }
  return joined;
}

export const functions = join([
  sessionFunctions,
  wordsFunctions,
  audioFunctions,
  dictionaryFunctions,
  wordbooksFunctions,
  advancedContentFunctions,
  discussionsFunctions,
  learnQueueFunctions,
  vocabulariesFunctions,
  reviewScheduleFunctions,
  reinforcementFunctions,
  challengesFunctions,
  growthFunctions,
  textTasksFunctions,
]);

export const familyRoutes: Routes[] = [audioRoutes, challengesRoutes];
