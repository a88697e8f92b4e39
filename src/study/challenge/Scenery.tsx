/** Mist, two ridges and the sun. */
export function Scenery() {
  return (
    <svg
      aria-hidden
      viewBox="0 0 480 120"
      preserveAspectRatio="xMaxYMax slice"
      className="h-28 w-full text-primary"
    >
      <defs>
        <linearGradient id="dare-mist" x2="0" y2="1">
          <stop stopColor="currentColor" stopOpacity="0.3" />
          <stop offset="1" stopColor="currentColor" stopOpacity="0" />
        </linearGradient>
      </defs>
      <rect width="480" height="120" fill="url(#dare-mist)" opacity="0.3" />
      <circle cx="386" cy="38" r="13" className="fill-destructive" opacity="0.75" />
      <path
        fill="url(#dare-mist)"
        opacity="0.7"
        d="M0 74c30-8 44-30 66-31s30 22 52 20 36-37 62-39 40 30 66 33 38-14 60-13 34 18 62 16 46-24 68-22 28 18 44 22V120H0Z"
      />
      <path
        fill="url(#dare-mist)"
        d="M0 92c40-14 70-4 104-8s52-20 88-16 60 22 98 20 62-22 100-20 62 16 90 14V120H0Z"
      />
    </svg>
  );
}
