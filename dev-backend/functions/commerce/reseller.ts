import type { FunctionTable, Routes } from "../types";

export const resellerFunctions: FunctionTable = {};

export const resellerRoutes: Routes = () => {};
