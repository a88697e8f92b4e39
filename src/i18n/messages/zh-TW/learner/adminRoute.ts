/*
 * Tells a visitor without admin rights, in Traditional Chinese, that the page is closed to them.
 */
import type { adminRoute as en } from "../../en/learner/adminRoute";

export const adminRoute = {
  "adminRoute.backToDashboard": "返回首頁",
  "adminRoute.unauthorizedDescription": "此頁面僅限管理員存取。",
  "adminRoute.unauthorizedTitle": "沒有存取權限",
} satisfies Record<keyof typeof en, string>;
