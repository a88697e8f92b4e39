import type { FunctionTable, Routes } from "../types";

export const emailSystemFunctions: FunctionTable = {};

export const emailSystemRoutes: Routes = () => {};
