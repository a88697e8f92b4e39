import type { FunctionTable } from "./types";

export const textTasksFunctions: FunctionTable = {};
