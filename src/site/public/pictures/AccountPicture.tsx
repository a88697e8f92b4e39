import { PictureCard } from "./PictureCard";

const screen = "fill-card stroke-foreground/35";
const line = "stroke-foreground/15";
const done = "stroke-success";

/** The same list on a laptop and on a phone. */
export function AccountPicture() {
  return (
    <PictureCard>
      <svg viewBox="0 0 320 190" fill="none" strokeWidth={3} strokeLinecap="round">
        <path
          className="fill-primary/12"
          d="M0 150C40 150 52 92 88 92S132 128 160 128S210 60 244 60S290 118 320 118V190H0Z"
        />
        <rect x="28" y="28" width="204" height="126" rx="10" className={screen} />
        <path className="stroke-foreground/35" d="M10 166H250" />
        <rect x="214" y="62" width="78" height="118" rx="12" className={screen} />
        <path
          className={done}
          d="M50 58l6 6 11-12M50 90l6 6 11-12M230 96l5 5 9-10M230 122l5 5 9-10"
        />
        <path className={line} d="M82 58h96M82 90h74M82 122h88M258 96h18M258 122h14M258 148h18" />
        <circle cx="58" cy="122" r="7" className={line} />
        <circle cx="237" cy="148" r="6" className={line} />
      </svg>
    </PictureCard>
  );
}
