import type { FunctionTable } from "./types";

export const growthFunctions: FunctionTable = {};
