/** The picture or video at an address that the camera or the album gave, with its type and, where the address holds one, its name. */
export async function pickedFile(address: string): Promise<File> {
  const content = await (await fetch(address)).blob();
  // Some addresses end in a question mark and a number, and a browser's are no paths at all.
  const path = address.startsWith('blob:') ? '' : decodeURIComponent(address.split('?')[0]);
  return new File([content], path.slice(path.lastIndexOf('/') + 1), { type: content.type });
}
