import type { FunctionTable, Routes } from "./types";

export const audioFunctions: FunctionTable = {};

/** Serves the generated sound files. */
export const audioRoutes: Routes = () => {};
