export function DemoSessionBar() { return null; }
