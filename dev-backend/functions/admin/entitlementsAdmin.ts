import type { FunctionTable, Routes } from "../types";

export const entitlementsAdminFunctions: FunctionTable = {};

export const entitlementsAdminRoutes: Routes = () => {};
