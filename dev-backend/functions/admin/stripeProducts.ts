import type { FunctionTable, Routes } from "../types";

export const stripeProductsFunctions: FunctionTable = {};

export const stripeProductsRoutes: Routes = () => {};
