/** The picture or video at an address that the camera or the album gave, under its own name or, where the address holds none, the time. */
export async function pickedFile(address: string): Promise<File> {
  const answer = await fetch(address);
  // What phones give for their own files has no status, or a good one.
  if (answer.status >= 400) throw new Error(`There is nothing at ${address}.`);
  const content = await answer.blob();
  // Some addresses end in a question mark and a number, and a browser's are no paths at all.
  const path = address.startsWith('blob:') ? '' : address.split('?')[0];
  const name = decoded(path.slice(path.lastIndexOf('/') + 1)) || `${Date.now()}.${content.type.split(/[/+]/)[1]}`;
  return new File([content], name, { type: content.type });
}

/** Not every percent sign in a name begins a code: "Tank 100%.jpg". */
function decoded(name: string): string {
  return name.replace(/(%[\da-f]{2})+/gi, codes => {
    try {
      return decodeURIComponent(codes);
    } catch {
      return codes;
    }
  });
}
