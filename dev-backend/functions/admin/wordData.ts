import type { FunctionTable, Routes } from "../types";

export const wordDataFunctions: FunctionTable = {};

export const wordDataRoutes: Routes = () => {};
