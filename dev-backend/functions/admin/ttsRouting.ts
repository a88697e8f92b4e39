import type { FunctionTable, Routes } from "../types";

export const ttsRoutingFunctions: FunctionTable = {};

export const ttsRoutingRoutes: Routes = () => {};
