import type { WebSocket } from 'ws';

const separator = '\x1e';

/** The kinds of message in the SignalR hub protocol that a client and this hub exchange. */
enum MessageType {
  Invocation = 1,
  Completion = 3,
  Ping = 6,
}

interface Message {
  type?: MessageType;
  protocol?: string;
  invocationId?: string;
  target: string;
  arguments: unknown[];
}

/** One client's line: a handshake, then calls and pushes as JSON texts, each ended by a separator. */
export class HubConnection {
  private isOpen = false;
  private isMute = false;
  private readonly pings = setInterval(() => this.send({ type: MessageType.Ping }), 10_000);

  constructor(
    private readonly socket: WebSocket,
    private readonly answer: (method: string, args: unknown[]) => void,
    /** How long what is said takes to the client, in milliseconds. */
    private readonly delay: () => number,
  ) {
    socket.on('message', data => {
      try {
        for (const text of String(data).split(separator).slice(0, -1)) this.receive(JSON.parse(text));
      } catch (error) {
        console.error(error);
        socket.terminate();
      }
    });
    socket.on('error', error => console.error(error));
    socket.on('close', () => clearInterval(this.pings));
  }

  push(event: string, ...args: unknown[]) {
    this.send({ type: MessageType.Invocation, target: event, arguments: args });
  }

  /** Ends the line without a word, as when a phone leaves the network. */
  cut() {
    this.socket.terminate();
  }

  /** Keeps the line but says nothing on it any more, as a server that hangs. */
  mute() {
    this.isMute = true;
  }

  private receive(message: Message) {
    if (!this.isOpen) {
      const error = message.protocol === 'json' ? undefined : `The protocol '${message.protocol}' is not supported.`;
      this.isOpen = !error;
      this.send({ error });
    } else if (message.type === MessageType.Invocation) this.call(message);
  }

  private call({ invocationId, target, arguments: args }: Message) {
    let error: string | undefined;
    try {
      this.answer(target, args);
    } catch (failure) {
      error = failure instanceof Error ? failure.message : String(failure);
    }
    if (invocationId) this.send({ type: MessageType.Completion, invocationId, error });
  }

  private send(message: object) {
    const say = () => !this.isMute && this.socket.send(JSON.stringify(message) + separator);
    const delay = this.delay();
    if (delay) setTimeout(say, delay);
    else say();
  }
}
