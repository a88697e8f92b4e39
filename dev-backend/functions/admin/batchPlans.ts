import type { FunctionTable, Routes } from "../types";

export const batchPlansFunctions: FunctionTable = {};

export const batchPlansRoutes: Routes = () => {};
