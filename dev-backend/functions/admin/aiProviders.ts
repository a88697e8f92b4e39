import type { FunctionTable, Routes } from "../types";

export const aiProvidersFunctions: FunctionTable = {};

export const aiProvidersRoutes: Routes = () => {};
