import type { FunctionTable } from "./types";

export const dictionaryFunctions: FunctionTable = {};
