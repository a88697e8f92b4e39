export const demo = {
  "demo.aboutLink": "About QuillMere",
  "demo.badge": "Demo",
  "demo.downloadAppLink": "Get the app",
  "demo.membershipLink": "Membership",
  "demo.registerLink": "Sign up free",
} as const;
