import type { FunctionTable, Routes } from "../types";

export const databaseReadinessFunctions: FunctionTable = {};

export const databaseReadinessRoutes: Routes = () => {};
