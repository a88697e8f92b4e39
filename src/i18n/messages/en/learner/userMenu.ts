export const userMenu = {
  "userMenu.account": "Account",
  "userMenu.login": "Login",
  "userMenu.logout": "Logout",
  "userMenu.logoutFailed": "Logout failed, please try again",
  "userMenu.register": "Register",
  "userMenu.settings": "Settings",
} as const;
