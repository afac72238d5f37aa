// Jest's sandbox lacks these symbols on Node 20. Without them Playwright can't click into a frame of another origin.
Symbol.dispose ??= Symbol.for('nodejs.dispose');
Symbol.asyncDispose ??= Symbol.for('nodejs.asyncDispose');
