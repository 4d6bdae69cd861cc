import { useCallback, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

import type { Size } from '../foundation/geometry';

// Each gives a size and the handler for the view's layout event that measures it.

export function useComponentSize() {
  const [size, setSize] = useState<Size | null>(null);
  const onLayout = useCallback(({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const { width, height } = layout;
    setSize(last => (last?.width === width && last.height === height ? last : { width, height }));
  }, []);
  return [size, onLayout] as const;
}

export function useComponentWidth() {
  const [width, setWidth] = useState<number | null>(null);
  const onLayout = useCallback((event: LayoutChangeEvent) => setWidth(event.nativeEvent.layout.width), []);
  return [width, onLayout] as const;
}

export function useComponentHeight<H extends number | null | undefined>(initial: H) {
  const [height, setHeight] = useState<number | H>(initial);
  const onLayout = useCallback((event: LayoutChangeEvent) => setHeight(event.nativeEvent.layout.height), []);
  return [height, onLayout] as const;
}
