import type { FunctionTable, Routes } from "../types";

export const walletFunctions: FunctionTable = {};

export const walletRoutes: Routes = () => {};
