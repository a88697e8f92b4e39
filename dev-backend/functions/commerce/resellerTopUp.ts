import type { FunctionTable, Routes } from "../types";

export const resellerTopUpFunctions: FunctionTable = {};

export const resellerTopUpRoutes: Routes = () => {};
