/** Whether the value is set. Missing data arrives as undefined, null or an empty text; 0 and false are values. */
export const isFilled = <T>(value: T): value is NonNullable<T> => value !== undefined && value !== null && value !== ''
