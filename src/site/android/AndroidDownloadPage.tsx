/*
 * Offers the Android app as a direct APK download and, where there is a usable link, through
 * Google Play, together with version, size, release date and checksum. useRelease starts from a
 * built-in default and swaps in the fetched release when it arrives, so the page is drawn at once
 * without a waiting state. The page hands that one release to DownloadButtons and Checksum, which
 * fetch nothing themselves.
 */
import { Copy, Download, ExternalLink } from "lucide-react";
import { useEffect, useState } from "react";
import { Link } from "react-router";
import {
  DEFAULT_APP_DISTRIBUTION,
  fetchAppDistribution,
  type AppDistribution,
} from "@/api/appDistribution";
import { useI18n } from "@/i18n/I18nProvider";
import { say } from "@/platform/say";
import { copyText } from "@/platform/share";
import { resolveApiUrl } from "@/platform/shell";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { safeLink } from "@/ui/safeLink";
import { InkLandscape } from "../layout/InkLandscape";
import { NoBottomNavigation } from "../layout/PublicLayout";

/**
 * Divides by 1024 × 1024 and keeps one decimal: 1,572,864 bytes become "1.5 MB" and 52,428,800
 * become "50.0 MB".
 */
const formatMegabytes = (bytes: number) => `${(bytes / 1_048_576).toFixed(1)} MB`;

function useRelease(): AppDistribution {
  const [release, setRelease] = useState<AppDistribution>(DEFAULT_APP_DISTRIBUTION);
  useEffect(() => {
    // Belongs to this one run of the effect. The cleanup sets it, so an answer arriving after the
    // page was left is ignored and no state is set.
    let isLeft = false;
    void fetchAppDistribution().then((fetched) => isLeft || setRelease(fetched));
    return () => {
      isLeft = true;
    };
  }, []);
  return release;
}

function DownloadButtons({ release }: { release: AppDistribution }) {
  const { t } = useI18n();
  // A missing address is passed on as an empty string, and an empty result means there is no store
  // button.
  const storeUrl = safeLink(release.google_play_url ?? "");
  // Being the primary channel is not enough: without a usable link the APK stays the first and
  // filled button, so the page still has a main download.
  const storeFirst = release.primary_channel === "google_play" && storeUrl !== "";

  // The keys let React move the two buttons, and not rebuild them, when the fetched release
  // reverses their order. The label calls the APK the direct download only when the store comes
  // first.
  const apk = (
    <Button key="apk" asChild size="lg" variant={storeFirst ? "outline" : "default"}>
      <a href={resolveApiUrl(release.apk.url)}>
        <Download aria-hidden />
        {t(storeFirst ? "androidDownload.directApk" : "androidDownload.downloadApk")}
      </a>
    </Button>
  );
  // Without a link this is an empty string, which React draws as nothing, so it can stay in the
  // array below.
  const store = storeUrl && (
    <Button key="store" asChild size="lg" variant={storeFirst ? "default" : "outline"}>
      <a href={storeUrl} target="_blank" rel="noopener noreferrer">
        <ExternalLink aria-hidden />
        {t("androidDownload.openGooglePlay")}
      </a>
    </Button>
  );
  return <div className="mt-6 grid gap-3">{storeFirst ? [store, apk] : [apk, store]}</div>;
}

function Checksum({ release: { apk, released_at } }: { release: AppDistribution }) {
  const { t } = useI18n();
  // The outcome is reported either way: copyText resolving to a false value leads to the error
  // message.
  const copy = async () => {
    if (await copyText(apk.sha256)) await say("success", t("androidDownload.copied"));
    else await say("error", t("androidDownload.unavailable"));
  };
  // A release without a checksum loses the heading, the copy button and the value together, while
  // the release date stays.
  return (
    <section className="mt-5 rounded-xl border border-border p-4 text-sm">
      {apk.sha256 && (
        <>
          <div className="flex items-center justify-between gap-3">
            <h2 className="font-medium">{t("androidDownload.checksum")}</h2>
            <Button variant="ghost" size="sm" onClick={() => void copy()} className="-my-1.5 -mr-2">
              <Copy aria-hidden />
              {t("androidDownload.copy")}
            </Button>
          </div>
          <p className="my-2 font-mono text-xs break-all text-muted-foreground">{apk.sha256}</p>
        </>
      )}
      <p className="text-muted-foreground">
        {t("androidDownload.releasedAt")}: {released_at}
      </p>
    </section>
  );
}

export default function AndroidDownloadPage() {
  const { t } = useI18n();
  const release = useRelease();
  // The top padding is the larger of the device's inset and 12vh. In a window 800 pixels high that
  // is 96 pixels, unless the inset is greater.
  return (
    <main className="relative isolate flex min-h-dvh flex-col items-center px-4 pt-[max(var(--inset-top),12vh)] pb-safe-8">
      <NoBottomNavigation />
      <InkLandscape />
      <Card className="w-full max-w-md">
        <CardContent>
          <header className="flex items-center gap-4">
            <img
              src="/android/quillmere-android-icon.png"
              alt="QuillMere"
              width={72}
              height={72}
              className="size-18 rounded-2xl shadow-sm"
            />
            <div>
              <p className="text-sm text-muted-foreground">{t("androidDownload.appLabel")}</p>
              <h1 className="font-title text-2xl font-semibold">{t("androidDownload.title")}</h1>
              <p className="text-sm text-muted-foreground tabular-nums">
                {t("androidDownload.version")}: {release.version} ·{" "}
                {formatMegabytes(release.apk.size_bytes)}
              </p>
            </div>
          </header>
          <DownloadButtons release={release} />
          <div className="mt-6 space-y-1.5 rounded-xl bg-muted px-4 py-3 text-sm">
            <p>{t("androidDownload.installHint")}</p>
            <p className="text-muted-foreground">{t("androidDownload.officialHint")}</p>
          </div>
          <Checksum release={release} />
        </CardContent>
      </Card>
      <Button asChild variant="link" className="mt-6">
        <Link to="/">{t("androidDownload.backHome")}</Link>
      </Button>
    </main>
  );
}
