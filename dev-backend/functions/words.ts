import type { FunctionTable } from "./types";

export const wordsFunctions: FunctionTable = {};
