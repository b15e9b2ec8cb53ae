import { inject } from '@angular/core';
import {
  OperationRecord,
  OperationRecordService,
  PermissionChecker,
  ReleasedVariableService,
  SecurityChecker,
  VideoService,
  WeatherService,
} from '@marlune/hv-gui';
import { concat, defer, firstValueFrom, lastValueFrom, merge, retry, Subject, timer } from 'rxjs';
import { LostConnection } from '../../../../../abp/http/lost-connection';
import { ReleasedVariableServiceProxy } from '../../../../core/service-proxies/platform/released-variable.service-proxy';
import {
  CreateVirtualDeviceOperationHistoryDto,
  VirtualDeviceOperationHistoriesServiceProxy,
} from '../../../../core/service-proxies/platform/virtual-device-operation-histories.service-proxy';
import { VirtualDeviceVideoServiceProxy } from '../../../../core/service-proxies/platform/virtual-device-video.service-proxy';
import { VirtualDeviceWeatherServiceProxy } from '../../../../core/service-proxies/platform/virtual-device-weather.service-proxy';
import {
  VirtualDeviceElementPasswordDto,
  VirtualDeviceServiceProxy,
} from '../../../../core/service-proxies/platform/virtual-device.service-proxy';

export class VirtualDevicePermissionChecker implements PermissionChecker {
  constructor(private readonly ownedPermissions?: unknown[]) {}

  isGranted(permissions?: string[]): boolean {
    return this.ownedPermissions?.some(owned => permissions?.includes(owned as string)) ?? false;
  }
}

/**
 * How late a record may be, in milliseconds. Its server takes it for an operation of the moment when it comes, and while a phone sleeps its
 * timers stand still.
 */
const longestDelay = 180_000;

/**
 * The newest record while one waits to go out again. Those that come meanwhile follow it: by its server's time, a pump would have been
 * stopped before it was started.
 */
let held: Promise<unknown> | undefined;

/** Ends the pause of the one that waits: its server may be back by now, and those behind it mustn't be late. */
const hurry = new Subject<void>();

export class VirtualDeviceOperationRecordService implements OperationRecordService {
  private readonly histories = inject(VirtualDeviceOperationHistoriesServiceProxy);

  constructor(private readonly virtualDeviceId: number) {}

  record(args?: OperationRecord): void {
    if (!args) return;
    const { variableOptionModel: change, operationDescription } = args;
    const input = new CreateVirtualDeviceOperationHistoryDto({
      virtualDeviceId: this.virtualDeviceId,
      ...(change && {
        variableName: change.variableName,
        variableOriginValue: change.originValue ?? '',
        variableNewValue: change.newValue ?? '',
      }),
      operationDescription,
    });
    const since = Date.now();
    const call = defer(() => {
      if (Date.now() - since > longestDelay) throw new Error('It would come too late.');
      return this.histories.create(input);
    });
    const tryAgain = (failure: { status?: number }, failures: number) => {
      if (!isUntaken(failure)) throw failure;
      held ??= sent;
      return merge(timer(2500 * 2 ** Math.min(failures, 5)), hurry);
    };
    const sent: Promise<unknown> = lastValueFrom(concat(held ?? [], call.pipe(retry({ delay: tryAgain }))))
      .catch(failure => console.error('An operation could not be recorded.', failure))
      .finally(() => held === sent && (held = undefined));
    if (!held) return;
    held = sent;
    hurry.next();
  }
}

/** Whether its server has surely not taken it: what may have arrived would stand there twice. */
function isUntaken(failure: { status?: number }): boolean {
  return failure instanceof LostConnection ? !failure.mayHaveArrived : failure.status === 503;
}

export class VirtualDeviceReleasedVariableService implements ReleasedVariableService {
  private readonly variables = inject(ReleasedVariableServiceProxy);

  constructor(private readonly virtualDeviceId: number) {}

  getVariableWithValueTransform(variableName: string) {
    return this.variables.getVariableWithValueTransform(this.virtualDeviceId, variableName);
  }
}

export class VirtualDeviceSecurityChecker implements SecurityChecker {
  private readonly devices = inject(VirtualDeviceServiceProxy);

  constructor(private readonly virtualDeviceId: number) {}

  async isValid(elementPassword: string): Promise<boolean> {
    const input = new VirtualDeviceElementPasswordDto({ virtualDeviceId: this.virtualDeviceId, elementPassword });
    return (await firstValueFrom(this.devices.checkElementPasswordValid(input))) ?? false;
  }
}

export class VirtualDeviceVideoService implements VideoService {
  private readonly videos = inject(VirtualDeviceVideoServiceProxy);

  constructor(private readonly virtualDeviceId: number) {}

  async getVideoUrl(tag: string) {
    return { url: (await firstValueFrom(this.videos.getVideoUrl(this.virtualDeviceId, tag)))?.videoUrl };
  }
}

export class VirtualDeviceWeatherService implements WeatherService {
  private readonly weather = inject(VirtualDeviceWeatherServiceProxy);

  constructor(private readonly virtualDeviceId: number) {}

  getWeatherInfo() {
    return firstValueFrom(this.weather.getWeatherInfo(this.virtualDeviceId));
  }

  getAirQualityInfo() {
    return firstValueFrom(this.weather.getAirQuality(this.virtualDeviceId));
  }
}
