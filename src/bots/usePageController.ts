import {useState} from 'react';

/**
 * The controller of a page, made once for the record that the page shows. An open page can be led to another
 * record, such as from the price page to a new bot: what the old one held must not stay under the new title.
 */
export function usePageController<C, N extends {getParam(name: 'info'): unknown}>(
  navigation: N,
  make: new (navigation: N) => C,
): C {
  const info = navigation.getParam('info');
  const create = () => ({info, controller: new make(navigation)});
  const [made, setMade] = useState(create);
  if (made.info === info) return made.controller;
  const next = create();
  setMade(next);
  return next.controller;
}
