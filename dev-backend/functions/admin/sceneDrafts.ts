import type { FunctionTable, Routes } from "../types";

export const sceneDraftsFunctions: FunctionTable = {};

export const sceneDraftsRoutes: Routes = () => {};
