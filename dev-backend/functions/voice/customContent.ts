import type { FunctionTable, Routes } from "../types";

export const customContentFunctions: FunctionTable = {};

export const customContentRoutes: Routes = () => {};
