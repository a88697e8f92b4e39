import type { FunctionTable, Routes } from "../types";

export const billingFunctions: FunctionTable = {};

export const billingRoutes: Routes = () => {};
