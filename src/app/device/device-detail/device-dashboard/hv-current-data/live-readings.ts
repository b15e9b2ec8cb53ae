/*
 * Turns the hub's pushes about a device's variables into one signal that maps names to readings. A
 * new set of watched names replaces the watch on the former one. Within a watch the states are
 * subscribed to first, and the values of a variable are opened once a state of it has come. Pushes
 * are noted at once in a working map, which is copied into the signal at a limited pace.
 */
import { inject, signal, Signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { auditTime, EMPTY, filter, map, merge, Observable, switchMap } from 'rxjs';
import { GuidGenerator } from '../../../../share/virtual-device/guid-generator';
import { VirtualDeviceSignalRService } from '../../../../share/virtual-device/virtual-device-signalr.service';
import { Reading } from './reading';

export interface Watched {
  virtualDeviceId: number;
  names: string[];
}

/** Milliseconds between two paintings of what is pushed: nobody reads faster. */
const pace = 100;

/** The states and values of a device's variables, by their names. `reload` runs on each new connection. */
export function liveReadings(watched: Signal<Watched>, reload: () => void): Signal<ReadonlyMap<string, Reading>> {
  const hub = inject(VirtualDeviceSignalRService);
  let readings = new Map<string, Reading>();
  const shown = signal<ReadonlyMap<string, Reading>>(readings);

  const watch = ({ virtualDeviceId, names }: Watched): Observable<unknown> => {
    // There is nothing to subscribe to, but switching to this empty stream still ends the former
    // watch.
    if (!names.length) return EMPTY;
    // One id for each watch: the hub calls from its beginning to its end all carry it.
    const appId = GuidGenerator.newGuid();
    const opened = new Set<string>();
    const ofDevice = (pushed: { virtualDeviceId: number }) => Number(pushed.virtualDeviceId) === virtualDeviceId;
    // Drops news of names that aren't watched. The rest is laid over what is known, so a state
    // followed by a value leaves both in the reading.
    const note = (name: string, news: Reading) => {
      const reading = readings.get(name);
      if (reading) readings.set(name, { ...reading, ...news });
    };
    // Names that were watched before keep their readings, so a longer list doesn't blank the rows
    // it already had. Names that are gone fall out of the map.
    readings = new Map(names.map(name => [name, readings.get(name) ?? {}]));

    const states = hub.variableStatesChanged.pipe(
      filter(pushed => ofDevice(pushed)),
      map(pushed => {
        pushed.states.forEach(({ variableName, state }) => note(variableName, { state }));
        // Values are asked for only once the hub knows the variable.
        const known = pushed.states.map(({ variableName }) => variableName).filter(name => readings.has(name) && !opened.has(name));
        // Remembered so that the next state of the same variable doesn't open it a second time.
        known.forEach(name => opened.add(name));
        hub.openVariables(virtualDeviceId, known, appId);
      }),
    );
    const values = hub.variableValuesChanged.pipe(
      filter(pushed => ofDevice(pushed)),
      map(pushed => pushed.values.forEach(value => note(value.variableName, { value }))),
    );
    return hub.follow<unknown>(merge(states, values), {
      begin: () => {
        // After a new beginning the values have to be opened again, which the names left in here
        // would prevent.
        opened.clear();
        hub.subscribeVariableStates(virtualDeviceId, names, appId);
      },
      end: () => {
        hub.unsubscribeVariableStates(virtualDeviceId, names, appId);
        // Only the variables whose values were opened, which may be fewer than those watched.
        hub.stopVariables(virtualDeviceId, [...opened], appId);
        return hub.appDisconnect(appId);
      },
      reload,
    });
  };

  // Needs an injection context, as `inject` above does, so `liveReadings` has to be called from a
  // field or a constructor. The first push starts a wait of 100 ms and those that follow don't
  // prolong it: pushes at 0, 40 and 90 ms are painted together at 100. The map is copied because a
  // signal given the same object again would tell nobody of a change.
  toObservable(watched)
    .pipe(switchMap(watch), auditTime(pace), takeUntilDestroyed())
    .subscribe(() => shown.set(new Map(readings)));
  return shown;
}
