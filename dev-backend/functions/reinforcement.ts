import type { FunctionTable } from "./types";

export const reinforcementFunctions: FunctionTable = {};
