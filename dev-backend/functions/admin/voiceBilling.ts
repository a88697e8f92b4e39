import type { FunctionTable, Routes } from "../types";

export const voiceBillingFunctions: FunctionTable = {};

export const voiceBillingRoutes: Routes = () => {};
