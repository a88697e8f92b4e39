import type { FunctionTable } from "./types";

export const discussionsFunctions: FunctionTable = {};
