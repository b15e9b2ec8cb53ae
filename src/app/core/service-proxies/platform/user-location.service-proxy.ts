/*
 * Stores a position, reads the positions of users for a map and looks up the contact of one user.
 * The map reply wraps its rows in `items`, and the `userId` of a row can be handed to
 * `getUserContact` for a name and phone number.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, Id, list, number, text } from '../kit/field';
import { record } from '../kit/record';

/**
 * There is no user id here, so a caller cannot say through this record whose position is meant.
 */
export class CreateOrUpdateUserLocationDto extends record({ longitude: number, latitude: number }) {}
export class UserLocationsForMapDto extends record({ longitude: number, latitude: number, status: boolean, userId: number }) {}
export class ListResultDtoOfUserLocationsForMapDto extends record({ items: list(() => UserLocationsForMapDto) }) {}
export class UserContactDto extends record({ name: text, phoneNumber: text }) {}

@Injectable({ providedIn: 'root' })
export class UserLocationServiceProxy extends PlatformClient {
  createOrUpdateUserLocation(input: CreateOrUpdateUserLocationDto) {
    return this.post('UserLocation/CreateOrUpdateUserLocation', input);
  }

  getUserLocationsForMap() {
    return this.get('UserLocation/GetUserLocationsForMap', {}, ListResultDtoOfUserLocationsForMapDto);
  }

  getUserContact(userId?: Id) {
    return this.get('UserLocation/GetUserContact', { UserId: userId }, UserContactDto);
  }
}
