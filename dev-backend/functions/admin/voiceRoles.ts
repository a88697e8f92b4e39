import type { FunctionTable, Routes } from "../types";

export const voiceRolesFunctions: FunctionTable = {};

export const voiceRolesRoutes: Routes = () => {};
