import type { FunctionTable, Routes } from "../types";

export const scenesFunctions: FunctionTable = {};

export const scenesRoutes: Routes = () => {};
