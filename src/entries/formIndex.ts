export {
  extractFormControlFieldProps,
  extractReactFormControlFieldProps,
} from '@/ui/shared/form/extractReactFormControlFieldProps';
export { useFormControl } from '@/ui/shared/form/useFormControl';
