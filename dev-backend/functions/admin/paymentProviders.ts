import type { FunctionTable, Routes } from "../types";

export const paymentProvidersFunctions: FunctionTable = {};

export const paymentProvidersRoutes: Routes = () => {};
