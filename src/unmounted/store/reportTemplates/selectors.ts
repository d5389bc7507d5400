import type { ReportTemplate } from '@/shared/records/report';
import { BaseEntitySelectors } from '@/store/core/selectors';
import type { ReportTemplatesState } from './reducer';

export class ReportTemplatesSelectors extends BaseEntitySelectors<ReportTemplate, ReportTemplatesState> {}
