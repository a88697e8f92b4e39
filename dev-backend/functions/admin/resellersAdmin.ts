import type { FunctionTable, Routes } from "../types";

export const resellersAdminFunctions: FunctionTable = {};

export const resellersAdminRoutes: Routes = () => {};
