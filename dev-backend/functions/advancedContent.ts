/*
 * An empty function table: it adds no callable functions.
 */
import type { FunctionTable } from "./types";

export const advancedContentFunctions: FunctionTable = {};
