import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

/** The hours of the week in which a space answers. */
export class OfficeHoursScheduleApiService extends AbstractModelApiService {
  create(spaceId: string, schedule: object) {
    return this.api.post<unknown>('/v1/spaces/{spaceId}/office_hours_schedules', { spaceId }, schedule);
  }

  getSchedules(spaceId: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/office_hours_schedules', { spaceId })
      .pipe(toItems());
  }

  getById(scheduleId: string) {
    return this.api.get<unknown>('/v1/office_hours_schedules/{scheduleId}', { scheduleId });
  }

  update(scheduleId: string, schedule: object) {
    const path = '/v1/office_hours_schedules/{scheduleId}';
    return this.api.put<unknown>(path, { scheduleId }, { ...schedule });
  }

  delete(scheduleId: string) {
    return this.api.delete<unknown>('/v1/office_hours_schedules/{scheduleId}', { scheduleId });
  }
}

export const OFFICE_HOURS_SERVICES = [OfficeHoursScheduleApiService];
