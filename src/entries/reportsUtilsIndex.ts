export * from '@/unmounted/shared/utils/reports/fetchReportInsights';
export * from '@/unmounted/shared/utils/reports/reportMetrics';
export * from '@/unmounted/shared/utils/reports/reportWidgets';
