export const unauthorized = {
  "unauthorized.description":
    "You are not registered to use this application. Please contact the app administrator to request access.",
  "unauthorized.helpIntro": "If you believe this is an error, you can:",
  "unauthorized.helpItem1": "Verify you are logged in with the correct account",
  "unauthorized.helpItem2": "Contact the app administrator for access",
  "unauthorized.helpItem3": "Try logging out and back in again",
  "unauthorized.title": "Access Restricted",
} as const;
