import type { FunctionTable, Routes } from "../types";

export const tutorFunctions: FunctionTable = {};

export const tutorRoutes: Routes = () => {};
