/** A file that the server doesn't have. Without a connection there is no answer at all, which is another failure. */
export class MissingFile extends Error {}

/** Answers for a file that is there. Some servers answer every unknown address with their start page. */
function checkAnswer(response: Response): Response {
  const isPage = /^text\/html/i.test(response.headers.get("content-type") ?? "");
  if (!response.ok || isPage) throw new MissingFile(`fetch ${response.status}`);
  return response;
}

type Fetch = typeof globalThis.fetch;

export async function fetchBytes(fetchFile: Fetch, address: string): Promise<Uint8Array> {
  const response = await fetchFile(address, { credentials: "same-origin" });
  return new Uint8Array(await checkAnswer(response).arrayBuffer());
}

/**
 * Fails as soon as a file can't be fetched that the work asks the scope for. The runtime's own loader would wait
 * forever for it.
 */
export function failWithFetch<Result>(scope: { fetch: Fetch }, work: () => Promise<Result>): Promise<Result> {
  const { fetch: fetchFile } = scope;
  return new Promise<Result>((resolve, reject) => {
    scope.fetch = async (...request) => {
      try {
        return checkAnswer(await fetchFile(...request));
      } catch (failure) {
        reject(failure);
        throw failure;
      }
    };
    work().then(resolve, reject);
  }).finally(() => {
    scope.fetch = fetchFile;
  });
}
