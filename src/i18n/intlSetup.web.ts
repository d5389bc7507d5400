// Browsers bring every formatting service and know the device's zone.
export {};
