export const adminRoute = {
  "adminRoute.backToDashboard": "Back to Dashboard",
  "adminRoute.unauthorizedDescription": "This page is for administrators only.",
  "adminRoute.unauthorizedTitle": "Access Denied",
} as const;
