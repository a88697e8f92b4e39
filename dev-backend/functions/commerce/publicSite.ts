import type { FunctionTable, Routes } from "../types";

export const publicSiteFunctions: FunctionTable = {};

export const publicSiteRoutes: Routes = () => {};
