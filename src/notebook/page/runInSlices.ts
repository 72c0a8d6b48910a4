/** Milliseconds between two chances for the page to answer a touch. */
const SLICE = 100;

/**
 * Takes the steps, as many as fit into a slice at once, and the others later. Calls back behind each slice. Answers the
 * function that ends this.
 */
export function runInSlices<State>(
  steps: Iterator<State, State>,
  onSlice: (state: State, isFinished: boolean) => void,
): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const work = () => {
    const end = Date.now() + SLICE;
    let step = steps.next();
    while (!step.done && Date.now() < end) step = steps.next();
    if (!step.done) timer = setTimeout(work);
    onSlice(step.value, step.done === true);
  };
  work();
  return () => clearTimeout(timer);
}
