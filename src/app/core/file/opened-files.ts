import { ElementRef, inject, Injectable, signal } from '@angular/core';
import { failureText } from '../../share/calls/failure-text';
import { sayWhile } from '../../share/calls/say-while';
import { LocalizationService } from '../localization/localization.service';
import { ToastService } from '../message/toast.service';
import { onPhone } from '../phone/phone';
import { copiesFolder } from './file-copies';

/** Where one file is shown outside of the app. */
interface Viewer {
  name: string;
  show(content: Blob): Promise<void>;
  /** Takes back what is left of it. */
  close(): void;
}

/** A page provides this to open a server's files. Their copies go when it is left, and nothing comes up after that. */
@Injectable()
export class OpenedFiles {
  private readonly toast = inject(ToastService);
  private readonly viewers = new Set<Viewer>();
  private readonly coming = signal<readonly Viewer[]>([]);

  constructor() {
    sayWhile(() => this.coming().length > 0);
    inject<ElementRef<Element>>(ElementRef).nativeElement.addEventListener('ionViewWillLeave', () => this.closeAll());
  }

  /** A second press, while the file is on its way, does nothing. */
  async open(name: string, download: () => Promise<Blob>): Promise<void> {
    if (this.coming().some(viewer => viewer.name === name && this.viewers.has(viewer))) return;
    const viewer = onPhone() ? phoneViewer(name) : tabViewer(name);
    this.viewers.add(viewer);
    this.coming.update(coming => [...coming, viewer]);
    try {
      const content = await download();
      if (this.viewers.has(viewer)) await viewer.show(content);
    } catch (failure) {
      if (this.viewers.delete(viewer)) void this.toast.error(failureText(failure));
      viewer.close();
    }
    this.coming.update(coming => coming.filter(each => each !== viewer));
  }

  private closeAll(): void {
    for (const viewer of this.viewers) viewer.close();
    this.viewers.clear();
  }
}

/** Hands a copy to the app that the phone has for files of its kind. */
function phoneViewer(name: string): Viewer {
  let isClosed = false;
  let remove = () => undefined as unknown;
  return {
    name,
    async show(content) {
      const [{ Filesystem }, { FileViewer }] = await Promise.all([import('@capacitor/filesystem'), import('@capacitor/file-viewer')]);
      const { path, directory } = await copiesFolder();
      const place = { path: `${path}/${name}`, directory };
      const { uri } = await Filesystem.writeFile({ ...place, data: await base64Of(content), recursive: true });
      remove = () => Filesystem.deleteFile(place).catch(failure => console.warn('The copy stays on the phone.', failure));
      if (isClosed) return void remove();
      await FileViewer.openDocumentFromLocalPath({ path: uri }).catch(failure => {
        // The plugin gives its reasons in English, whatever the app's language.
        console.warn(failure);
        throw { message: LocalizationService.getString('FileNotOpened') };
      });
    },
    close() {
      isClosed = true;
      remove();
    },
  };
}

function tabViewer(name: string): Viewer {
  // A browser opens one only at the press itself, not when the file has come.
  const tab = open();
  let address = '';
  return {
    name,
    async show(content) {
      address = URL.createObjectURL(content);
      if (tab) tab.location.href = address;
    },
    close() {
      if (!address) tab?.close();
      URL.revokeObjectURL(address);
    },
  };
}

function base64Of(content: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).split(',')[1] ?? '');
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(content);
  });
}
