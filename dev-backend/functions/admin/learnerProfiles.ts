import type { FunctionTable, Routes } from "../types";

export const learnerProfilesFunctions: FunctionTable = {};

export const learnerProfilesRoutes: Routes = () => {};
