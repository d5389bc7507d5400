import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toData } from './http/toData';

/** A new account, and the first steps in it. The paths carry no version. */
export class SignupAndOnboardingApiService extends AbstractModelApiService {
  signup(body: object) {
    return this.api.post<unknown>('/signup', undefined, body);
  }

  signupEventProperties() {
    return this.api.get<unknown>('/signup/event_properties');
  }

  getOnboardingFieldValues(type: string) {
    return this.api.get<Data<unknown>>('/signup_fields', undefined, { type }).pipe(toData());
  }

  onboardSpace(body: object) {
    return this.api.post<unknown>('/signup/onboard_space', undefined, body);
  }

  onboardUser(body: object) {
    return this.api.post<unknown>('/signup/onboard_user', undefined, body);
  }

  onboardTeamMember(body: object) {
    return this.api.post<unknown>('/signup/onboard_team_member', undefined, body);
  }
}

export const SIGNUP_AND_ONBOARDING_SERVICES = [SignupAndOnboardingApiService];
