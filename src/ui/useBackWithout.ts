import {useEffect} from 'react';

/** A page that was opened without its record has nothing to show, and goes back. */
export function useBackWithout(record: unknown, navigation: {goBack(): void}): void {
  const isMissing = !record;
  useEffect(() => {
    if (isMissing) navigation.goBack();
  }, [isMissing, navigation]);
}
