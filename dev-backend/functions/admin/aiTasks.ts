import type { FunctionTable, Routes } from "../types";

export const aiTasksFunctions: FunctionTable = {};

export const aiTasksRoutes: Routes = () => {};
