/** Ridges in the mist, as in an ink painting: each one fades out towards its foot. */
const RIDGES = [
  {
    opacity: 0.13,
    path: "M0 152l12-4l12-4l12-4l12-7l12-9l12 6l12 7l12 5l12-1l12-9l12-14l12-16l12-2l12 10l12 11l12 9l12 7l12 7l12 6l12 5l12 3l12 1l12-1l12-4l12-7l12-7l12-7l12-1l12 2l12-3l12-8l12-11l12-10l12-9l12-7l12-9l12-11l12-11l12-9l12 12l12 14l12 11l12 9l12 6l12 0l12-8l12-7l12 7l12 9l12 11l12 12l12 11l12 8l12 7l12 5l12 3l12 1l12-2l12-5l12-6l12-9l12-9l12-9l12 3l12 7l12 6l12 2l12 0l12-1l12 2l12 4l12 2l12 1l12-2l12-2l12-3l12-6l12-8l12-10l12-10l12-8l12-8l12-10l12-12l12 8l12 13l12 7l12-3l12-13l12-21l12-17l12 14l12 14l12 13l12 11l12 7l12 0l12-8l12 2l12 11l12 12l12 12l12 8l12 4l12 1l12 1l12 3l12 4l12 1l12-3l12-4l12-4l12-6l12-9l12-10l12-8l12 10l12 12l12 12l12 7V320H0Z",
  },
  {
    opacity: 0.2,
    path: "M0 199l16-8l16-5l16 0l16 3l16 4l16 6l16 4l16-1l16-4l16-3l16-3l16-5l16-5l16-4l16-6l16 0l16 0l16 4l16 6l16 7l16 5l16 2l16-1l16-2l16-2l16-6l16-1l16 1l16 4l16 6l16 4l16 3l16 6l16 6l16 3l16-2l16-2l16 0l16-1l16-3l16 0l16-2l16-6l16-7l16-2l16 2l16 3l16 1l16-2l16-5l16-6l16-4l16-6l16-8l16-12l16-9l16 3l16 7l16 5l16 7l16 10l16 9l16 4l16 3l16 4l16 4l16 0l16-1l16-1l16-5l16-2l16-3l16-2l16 0l16-2l16-4l16-7l16-9l16-8l16-8l16-9l16 1l16 5l16 8l16 11l16 8l16 6l16 10l16 10l16 7V320H0Z",
  },
  {
    opacity: 0.3,
    path: "M0 227l24 1l24 3l24 3l24 2l24 2l24 1l24 2l24 0l24-2l24-2l24-1l24-2l24-4l24-3l24-1l24-2l24 8l24 6l24 1l24 1l24 2l24 1l24 1l24-1l24 1l24-1l24-3l24-2l24-2l24-1l24-4l24-4l24-1l24-2l24 0l24 4l24 2l24 1l24 3l24 2l24 3l24 0l24 2l24 3l24 0l24 0l24-1l24 1l24-1l24-4l24-1l24-1l24-2l24 3l24-2l24-7l24-4l24-5l24-5l24-6V320H0Z",
  },
];

export function InkLandscape() {
  return (
    <svg
      aria-hidden
      viewBox="0 0 1440 320"
      preserveAspectRatio="xMidYMax slice"
      className="pointer-events-none absolute inset-x-0 bottom-0 -z-10 h-56 w-full text-primary md:h-80"
    >
      <defs>
        {RIDGES.map(({ opacity }, index) => (
          <linearGradient key={opacity} id={`ridge-${index}`} x2="0" y2="1">
            <stop stopColor="currentColor" stopOpacity={opacity} />
            <stop offset="1" stopColor="currentColor" stopOpacity="0" />
          </linearGradient>
        ))}
      </defs>
      <circle cx="1262" cy="58" r="18" className="fill-destructive" opacity="0.7" />
      {RIDGES.map(({ path }, index) => (
        <path key={path} d={path} fill={`url(#ridge-${index})`} />
      ))}
    </svg>
  );
}
