import type { FunctionTable, Routes } from "../types";

export const pointsAdminFunctions: FunctionTable = {};

export const pointsAdminRoutes: Routes = () => {};
