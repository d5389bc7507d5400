export const parseParamId = (id: string | null | undefined): string | null => id || null;
