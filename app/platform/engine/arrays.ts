// The phones' engine lacks some of the methods that change a copy of an array. What else it lacks, the type check for
// phones refuses.

const changes = {
  toSorted: Array.prototype.sort,
  toReversed: Array.prototype.reverse,
  toSpliced: Array.prototype.splice,
  with(this: unknown[], index: number, value: unknown) {
    this.splice(index, 1, value);
  },
};

for (const [name, change] of Object.entries(changes))
  if (!(name in Array.prototype))
    Object.defineProperty(Array.prototype, name, {
      configurable: true,
      writable: true,
      value(this: unknown[], ...values: unknown[]) {
        const copy = [...this];
        Reflect.apply(change, copy, values);
        return copy;
      },
    });
