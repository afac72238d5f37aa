import type {Page} from 'playwright-core';

/**
 * Opens a route to which no button leads. A release build has no hook for that, so this borrows the navigation handle
 * of a screen in sight from React's tree.
 */
export const openRoute = (page: Page, route: string, params?: object) =>
  page.evaluate(`(() => {
    for (const element of document.querySelectorAll('[role=button]')) {
      let fiber = element[Object.keys(element).find((key) => key.startsWith('__reactFiber'))];
      while (fiber && !fiber.memoizedProps?.navigation?.getParam) fiber = fiber.return;
      if (fiber) return void fiber.memoizedProps.navigation.navigate('${route}', ${JSON.stringify(params)});
    }
    throw new Error('No screen is in sight');
  })()`);
