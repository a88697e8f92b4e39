import type { FunctionTable } from "./types";

export const learnQueueFunctions: FunctionTable = {};
