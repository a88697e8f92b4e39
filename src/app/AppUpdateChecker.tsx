import { Suspense, useEffect, useState } from "react";
import type { AppDistribution } from "@/api/appDistribution";
import { isNativeShell } from "@/platform/shell";
import { lazyExtra } from "@/ui/lazyPart";
import { dismissAppUpdate, findAppUpdate } from "./appUpdate";

const AppUpdateDialog = lazyExtra(async () => (await import("./AppUpdateDialog")).AppUpdateDialog);

/** Offers the newer package once per start of the Android app. */
export function AppUpdateChecker() {
  const [release, setRelease] = useState<AppDistribution | null>(null);
  const [open, setOpen] = useState(true);

  useEffect(() => {
    if (!isNativeShell()) return;
    let left = false;
    const check = async () => {
      const update = await findAppUpdate();
      if (!left) setRelease(update);
    };
    check().catch((error: unknown) => {
      console.warn("[AppUpdateChecker] update check failed", error);
    });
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
