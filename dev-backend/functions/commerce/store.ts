import type { FunctionTable, Routes } from "../types";

export const storeFunctions: FunctionTable = {};

export const storeRoutes: Routes = () => {};
