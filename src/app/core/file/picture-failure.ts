const refused = ['20', 'OS-PLUG-CAMR-0003', 'OS-PLUG-CAMR-0005'];

/** The key of the words for a picture that couldn't be had; nothing when the user changed his mind. */
export function pictureFailure(failure: unknown): 'NoPermission' | 'UploadFailed' | undefined {
  const { code, message } = failure as { code?: unknown; message?: unknown };
  const text = String(message ?? failure);
  if (refused.includes(String(code ?? text))) return 'NoPermission';
  return /cancel|^No Image Selected$/i.test(text) ? undefined : 'UploadFailed';
}
