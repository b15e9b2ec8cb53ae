/**
 * Runs steps after a delay, in the order asked for. They share one timer: a screen's thousands of elements all ask in the same moment, and
 * each timer costs more than most steps.
 */
export function gather(delay: number): (step: () => void) => void {
  let steps: (() => void)[] = [];
  return step => {
    if (steps.push(step) > 1) return;
    setTimeout(() => {
      const due = steps;
      steps = [];
      due.forEach(step => step());
    }, delay);
  };
}
