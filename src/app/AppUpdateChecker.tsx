import { lazy, Suspense, useEffect, useState } from "react";
import type { AppDistribution } from "@/api/appDistribution";
import { isNativeShell } from "@/platform/shell";
import { dismissAppUpdate, findAppUpdate } from "./appUpdate";

const loadDialog = async () => ({ default: (await import("./AppUpdateDialog")).AppUpdateDialog });
const AppUpdateDialog = lazy(loadDialog);

/** Offers the newer package once per start of the Android app. */
export function AppUpdateChecker() {
  const [release, setRelease] = useState<AppDistribution | null>(null);
  const [open, setOpen] = useState(true);

  useEffect(() => {
    if (!isNativeShell()) return;
    let left = false;
    const check = async () => {
      const update = await findAppUpdate();
      // Loaded here, where a failure costs the offer and not the whole screen.
      if (update) await loadDialog();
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
