import { Observable } from 'rxjs';
import { VariableCommunicator } from '../communication/variable/variable-communicator';
import { AlarmsStore } from '../config/alarm';
import { GraphStore, ImageStore } from '../config/graph';
import { HistoryDataStore } from '../config/history-data';
import { VariableStore } from '../config/variable';
import { ViewStore } from '../config/view';

/** All that the engine knows of the world. A host hands one to the engine's component, which disposes it with the screen; one whose screen fails to load stays the host's to dispose. */
export interface GuiContext {
  /** The screen to show first, by code, else by id, else the main screen. */
  configureViewCode?: string;
  configureViewId?: number;
  configStore: ConfigStore;
  variableCommunicator: VariableCommunicator;
  permissionChecker: PermissionChecker;
  operationRecordService: OperationRecordService;
  releasedVariableService: ReleasedVariableService;
  securityChecker: SecurityChecker;
  videoService: VideoService;
  weatherService: WeatherService;
  dispose(): void;
}

export interface ConfigStore {
  viewStore: ViewStore;
  graphStore: GraphStore;
  imageStore: ImageStore;
  historyDataStore: HistoryDataStore;
  variableStore: VariableStore;
  alarmsStore: AlarmsStore;
}

export interface PermissionChecker {
  /** Whether the user holds at least one of the permissions. */
  isGranted(permissions: string[]): boolean;
}

export interface OperationRecord {
  /** Absent for operations on the screen itself. */
  variableOptionModel?: { variableName?: string; originValue?: number | string; newValue?: number | string };
  operationDescription?: string;
}

export interface OperationRecordService {
  record(args: OperationRecord): void;
}

export interface ReleasedVariable {
  name?: string;
  /** JSON of an object whose `Type` 0 means that no numerical operation applies. */
  valueTransform: string;
  /** 2 write only, 4 read only, 6 both. */
  variableRwType: number;
}

export interface ReleasedVariableService {
  getVariableWithValueTransform(variableName: string): Observable<ReleasedVariable | null>;
}

export interface SecurityChecker {
  isValid(password: string): Promise<boolean>;
}

export interface VideoService {
  getVideoUrl(videoTag: string): Promise<{ url?: string; isMobileType?: boolean }>;
}

interface LocationReport {
  supported?: boolean;
  gettingAddress?: boolean;
  hasAddress?: boolean;
}

/** Measured values are texts or numbers, as the platform has them. */
export interface WeatherInfo extends LocationReport {
  location?: string;
  temperature?: unknown;
  humidity?: unknown;
  wind?: string;
  weatherIcon?: string;
  weatherPhenomenon?: string;
}

export interface AirQualityInfo extends LocationReport {
  airQuality?: {
    city?: string;
    aqi?: unknown;
    level?: unknown;
    category?: string;
    pm25?: unknown;
    pm10?: unknown;
    no2?: unknown;
    so2?: unknown;
    co?: unknown;
    o3?: unknown;
  };
}

export interface WeatherService {
  getWeatherInfo(): Promise<WeatherInfo | null>;
  getAirQualityInfo(): Promise<AirQualityInfo | null>;
}
