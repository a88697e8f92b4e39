/*
 * Supplies an empty function table and a route callback that does nothing.
 */
import type { FunctionTable, Routes } from "../types";

export const membersFunctions: FunctionTable = {};

export const membersRoutes: Routes = () => {};
