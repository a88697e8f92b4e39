import type { FunctionTable, Routes } from "../types";

export const aiPricesFunctions: FunctionTable = {};

export const aiPricesRoutes: Routes = () => {};
