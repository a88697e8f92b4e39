import { lazy, Suspense, useEffect, useState } from "react";
import type { AppDistribution } from "@/api/appDistribution";
import { isNativeShell } from "@/platform/shell";
import { dismissAppUpdate, findAppUpdate } from "./appUpdate";

const AppUpdateDialog = lazy(async () => ({
  default: (await import("./AppUpdateDialog")).AppUpdateDialog,
}));

/** Offers the newer package once per start of the Android app. */
export function AppUpdateChecker() {
  const [release, setRelease] = useState<AppDistribution | null>(null);
  const [open, setOpen] = useState(true);

  useEffect(() => {
    if (!isNativeShell()) return;
    let left = false;
    findAppUpdate().then(
      (update) => {
        if (!left) setRelease(update);
      },
      (error: unknown) => console.warn("[AppUpdateChecker] update check failed", error),
    );
    return () => {
      left = true;
    };
  }, []);

  if (!release) return null;
  const dismiss = () => {
    dismissAppUpdate(release);
    setOpen(false);
  };
  return (
    <Suspense>
      <AppUpdateDialog release={release} open={open} onDismiss={dismiss} />
    </Suspense>
  );
}
