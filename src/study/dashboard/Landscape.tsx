const RANGES = [
  {
    tone: "var(--chart-1)",
    opacity: 0.22,
    path: "M0 128C35 128 55 96 70 96C83 96 100 112 130 112C182 112 212 44 235 44C249 44 268 84 300 84C322 84 335 66 345 66C366 66 392 120 440 120C480 120 502 92 520 92C532 92 548 104 575 104C632 104 665 34 690 34C703 34 719 74 748 74C774 74 789 52 800 52C823 52 852 116 905 116C945 116 967 84 985 84C997 84 1012 104 1040 104C1085 104 1110 58 1130 58C1145 58 1165 104 1200 104V200H0Z",
  },
  {
    tone: "var(--chart-1)",
    opacity: 0.34,
    path: "M0 112C13 112 30 126 60 126C112 126 142 82 165 82C182 82 202 130 240 130C285 130 310 104 330 104C345 104 365 138 400 138C460 138 494 76 520 76C535 76 555 118 590 118C615 118 629 102 640 102C666 102 700 146 760 146C815 146 846 88 870 88C884 88 902 122 935 122C960 122 974 108 985 108C1008 108 1038 142 1090 142C1145 142 1176 96 1200 96V200H0Z",
  },
  {
    tone: "var(--chart-2)",
    opacity: 0.38,
    path: "M0 158C55 158 86 136 110 136C136 136 170 168 230 168C305 168 347 132 380 132C406 132 440 170 500 170C570 170 609 142 640 142C673 142 715 176 790 176C875 176 923 134 960 134C986 134 1020 166 1080 166C1140 166 1174 144 1200 144V200H0Z",
  },
];

/** Mountains in mist at the foot of the greeting, the farthest first. */
export function Landscape() {
  return (
    <svg
      aria-hidden
      viewBox="0 0 1200 200"
      preserveAspectRatio="xMidYMax slice"
      className="absolute inset-x-0 top-(--inset-top) -z-10 h-36 w-full md:inset-y-0 md:left-auto md:h-full md:w-3/4 md:mask-l-from-40%"
    >
      <circle cx="742" cy="40" r="15" className="fill-chart-4/55 dark:fill-chart-3/70" />
      {RANGES.map(({ tone, opacity, path }, index) => (
        <g key={path}>
          <linearGradient id={`mist${index}`} x2="0" y2="1">
            <stop stopColor={tone} stopOpacity={opacity} />
            <stop offset="1" stopColor={tone} stopOpacity="0" />
          </linearGradient>
          <path d={path} fill={`url(#mist${index})`} />
        </g>
      ))}
    </svg>
  );
}
