import type { FunctionTable, Routes } from "../types";

export const questionBatchesFunctions: FunctionTable = {};

export const questionBatchesRoutes: Routes = () => {};
