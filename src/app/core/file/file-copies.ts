import { onAndroid, onPhone } from '../phone/phone';

/** Where the copies of opened files lie, for the phone's other apps to show. */
export async function copiesFolder() {
  const { Directory } = await import('@capacitor/filesystem');
  return { path: 'pdf', directory: onAndroid() ? Directory.External : Directory.Data };
}

/** Those that an earlier run has left behind. */
export async function removeCopies(): Promise<void> {
  if (!onPhone()) return;
  const { Filesystem } = await import('@capacitor/filesystem');
  // Mostly there is no such folder.
  await Filesystem.rmdir({ ...(await copiesFolder()), recursive: true }).catch(() => undefined);
}
