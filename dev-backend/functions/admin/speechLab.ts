import type { FunctionTable, Routes } from "../types";

export const speechLabFunctions: FunctionTable = {};

export const speechLabRoutes: Routes = () => {};
