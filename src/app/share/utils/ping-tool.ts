const limit = 5000;

export class PingTool {
  /** Milliseconds until a picture at the address has loaded; fails when it can't be had in time. */
  static async ping(address: string): Promise<number> {
    const start = Date.now();
    await new Promise<void>((resolve, reject) => {
      const image = new Image();
      const fail = () => reject(new Error('Timeout'));
      image.onload = () => resolve();
      image.onerror = fail;
      setTimeout(fail, limit);
      image.src = `${address}?random-no-cache=${Math.floor((1 + Math.random()) * 0x10000).toString(16)}`;
    });
    return Date.now() - start;
  }
}
