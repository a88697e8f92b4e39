import type { FunctionTable, Routes } from "../types";

export const accountCardsFunctions: FunctionTable = {};

export const accountCardsRoutes: Routes = () => {};
