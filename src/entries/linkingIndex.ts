export { useRootStackLinking } from '@/app/navigation/useRootStackLinking';
