// Browsers have what phones lack.
export {};
