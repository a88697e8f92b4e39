export function AppUpdateChecker() { return null; }
