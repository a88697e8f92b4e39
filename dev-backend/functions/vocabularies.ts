import type { FunctionTable } from "./types";

export const vocabulariesFunctions: FunctionTable = {};
