import type { FunctionTable, Routes } from "../types";

export const growthAdminFunctions: FunctionTable = {};

export const growthAdminRoutes: Routes = () => {};
