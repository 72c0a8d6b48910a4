/** The answer to a request, or a failure when it takes too long or the signal ends the wait. */
export async function answerWithin<T>(
  request: Promise<T>,
  milliseconds: number,
  signal?: AbortSignal,
): Promise<T> {
  let stopWaiting = () => {};
  const noAnswer = new Promise<never>((_, reject) => {
    const giveUp = () => reject(new Error("No answer came in time"));
    const timer = setTimeout(giveUp, milliseconds);
    signal?.addEventListener("abort", giveUp);
    stopWaiting = () => {
      clearTimeout(timer);
      signal?.removeEventListener("abort", giveUp);
    };
  });
  try {
    return await Promise.race([request, noAnswer]);
  } finally {
    stopWaiting();
  }
}
