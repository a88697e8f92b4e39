import type { FunctionTable, Routes } from "../types";

export const realtimeFunctions: FunctionTable = {};

export const realtimeRoutes: Routes = () => {};
