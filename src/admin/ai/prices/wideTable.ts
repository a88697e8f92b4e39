/** On a laptop these tables scroll sideways, and the buttons at the end of their rows stay in sight. */
export const WIDE_TABLE =
  "[&_td:last-child:not([colspan])]:sticky [&_td:last-child:not([colspan])]:right-0 [&_td:last-child:not([colspan])]:bg-card [&_th:last-child]:sticky [&_th:last-child]:right-0 [&_th:last-child]:bg-muted";
