import { Suspense } from "react";
import { lazyExtra } from "@/ui/lazyPart";
import { PublicLayout, WideColumn } from "../layout/PublicLayout";
import { DownloadHero } from "./DownloadHero";

const LearningSteps = lazyExtra(async () => (await import("./LearningSteps")).LearningSteps);

/** What a stranger sees first: the ways in, and below them how one learns here. */
export default function GuestHomePage() {
  return (
    <PublicLayout width="full">
      <DownloadHero />
      <WideColumn className="pt-12 pb-20 md:pt-16">
        <Suspense fallback={<div className="h-screen" />}>
          <LearningSteps />
        </Suspense>
      </WideColumn>
    </PublicLayout>
  );
}
