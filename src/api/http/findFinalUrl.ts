const HEADERS_RECEIVED = 2;

/** Where an address leads in the end. Leaves before the body comes, which may be a whole film. */
export const findFinalUrl = (url: string, headers: Record<string, string>) =>
  new Promise<string>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.onreadystatechange = async () => {
      if (request.readyState < HEADERS_RECEIVED) return;
      request.onreadystatechange = null;
      // Phones write the final address only once whoever listens has returned.
      await Promise.resolve();
      const { status, responseURL } = request;
      request.abort();
      if (status === 200) resolve(responseURL || url);
      else reject(new Error(`Failed to fetch media. Status: ${status}`));
    };
    request.open('GET', url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    request.send();
  });
