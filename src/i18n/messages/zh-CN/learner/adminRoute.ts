/*
 * Simplified Chinese text shown to someone who opens an admin page without access.
 */
import type { adminRoute as en } from "../../en/learner/adminRoute";

export const adminRoute = {
  "adminRoute.backToDashboard": "返回首页",
  "adminRoute.unauthorizedDescription": "此页面仅限管理员访问。",
  "adminRoute.unauthorizedTitle": "没有访问权限",
} satisfies Record<keyof typeof en, string>;
