import type { FunctionTable, Routes } from "../types";

export const contentGenerationFunctions: FunctionTable = {};

export const contentGenerationRoutes: Routes = () => {};
