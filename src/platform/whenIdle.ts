/** Runs the work when the user isn't waiting for anything. Some phones can't tell: then a little later. */
export const whenIdle = (work: () => void) =>
  'requestIdleCallback' in window ? void requestIdleCallback(work) : void setTimeout(work, 50)
