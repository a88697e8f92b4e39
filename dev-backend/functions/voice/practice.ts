import type { FunctionTable, Routes } from "../types";

export const practiceFunctions: FunctionTable = {};

export const practiceRoutes: Routes = () => {};
