export function MarketingTrackingBootstrap() { return null; }
