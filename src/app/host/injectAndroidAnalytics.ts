export function injectAndroidAnalytics(): void {}
