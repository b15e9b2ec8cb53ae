import { discPicture } from './picture';

export interface StoredFile {
  type: string;
  content: Uint8Array;
}

/** Pictures and videos that came before the form that they belong to. */
export class TempFiles {
  private readonly all = new Map<string, StoredFile>();
  private count = 0;

  /** Gives the file's name here, which ends as its own does. */
  async add(file: File): Promise<string> {
    return this.keep({ type: file.type, content: new Uint8Array(await file.arrayBuffer()) }, file.name.split('.')[1]);
  }

  addPicture(...colour: [red: number, green: number, blue: number]): string {
    return this.keep({ type: 'image/png', content: Buffer.from(discPicture(...colour, 320), 'base64') }, 'png');
  }

  get(name: string | undefined) {
    return this.all.get(name ?? '');
  }

  remove(name: string | undefined) {
    this.all.delete(name ?? '');
  }

  private keep(file: StoredFile, extension?: string): string {
    const name = `${++this.count}${extension ? `.${extension}` : ''}`;
    this.all.set(name, file);
    return name;
  }
}
