import type { FunctionTable } from "./types";

export const reviewScheduleFunctions: FunctionTable = {};
