export * from '@/shared/utils/reports/fetchReportInsights';
export * from '@/shared/utils/reports/reportMetrics';
export * from '@/shared/utils/reports/reportWidgets';
