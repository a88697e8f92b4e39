import { cn } from "@/ui/cn";

/** Ridges in the mist, as in an ink painting: the farthest first, each fading out towards its foot. */
const RIDGES = [
  {
    opacity: 0.15,
    path: "M0 176C52 176 88 104 122 104S196 158 250 158S356 58 396 58S474 134 540 134S618 96 652 96S742 160 806 160S906 84 944 84S1000 112 1030 112S1104 36 1142 36S1228 138 1290 138S1384 92 1440 92V320H0Z",
  },
  {
    opacity: 0.22,
    path: "M0 196C44 196 62 214 104 214S214 150 262 150S352 216 430 216S548 168 604 168S700 226 790 226S924 162 972 162S1064 204 1120 204S1224 128 1276 128S1376 190 1440 190V320H0Z",
  },
  {
    opacity: 0.32,
    path: "M0 246C72 246 132 214 202 214S366 258 470 258S640 226 716 226S868 264 980 264S1160 222 1240 222S1380 244 1440 244V320H0Z",
  },
];

/** As high as a wide screen needs it: lower, the peaks would be cut off. */
const HEIGHT = "h-56 md:h-[max(20rem,22.3vw)]";

/** Lies at the foot of the nearest positioned ancestor, behind its content. */
export function InkLandscape({ className = HEIGHT }: { className?: string }) {
  return (
    <svg
      aria-hidden
      viewBox="0 0 1440 320"
      preserveAspectRatio="xMidYMax slice"
      className={cn(
        "pointer-events-none absolute inset-x-0 bottom-0 -z-10 w-full text-primary",
        className,
      )}
    >
      <defs>
        {RIDGES.map(({ opacity }, index) => (
          <linearGradient key={opacity} id={`ridge-${index}`} x2="0" y2="1">
            <stop stopColor="currentColor" stopOpacity={opacity} />
            <stop offset="1" stopColor="currentColor" stopOpacity="0" />
          </linearGradient>
        ))}
      </defs>
      <circle cx="1232" cy="58" r="18" className="fill-destructive" opacity="0.7" />
      {RIDGES.map(({ path }, index) => (
        <path key={path} d={path} fill={`url(#ridge-${index})`} />
      ))}
    </svg>
  );
}
