export { ComposePage } from '@/screens/compose/ComposePage';
export {
  ComposePageProvider,
  type ComposePreviewMetadata,
  useComposePage,
  useComposePagePostPreviews,
  useComposePagePostPreviewsMetadata,
  useComposePageViolations,
} from '@/screens/compose/form/ComposePageProvider';
export {
  type ComposeInitializerValue,
  useComposeInitializerResolver,
} from '@/screens/compose/start/useComposeInitializerResolver';
export { AppbarMenu } from '@/screens/compose/steps/AppbarMenu';
export { ExtrasTabPage } from '@/screens/compose/steps/ExtrasTabPage';
export { FormTabsPage } from '@/screens/compose/steps/FormTabsPage';
export { PreviewTabPage } from '@/screens/compose/steps/PreviewTabPage';
export { SnFormTabPage } from '@/screens/compose/steps/SnFormTabPage';
export { useFormTabsPage } from '@/screens/compose/steps/useFormTabsPage';
export { ViolationsBar } from '@/screens/compose/steps/ViolationsBar';
export { ViolationsTabPage } from '@/screens/compose/steps/ViolationsTabPage';
export { useComposePageHelper } from '@/screens/compose/useComposePageHelper';
