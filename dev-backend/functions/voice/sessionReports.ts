import type { FunctionTable, Routes } from "../types";

export const sessionReportsFunctions: FunctionTable = {};

export const sessionReportsRoutes: Routes = () => {};
