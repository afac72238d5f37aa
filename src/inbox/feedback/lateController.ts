/** For `import()`. The bundler puts a module into the start when it is imported both late and at once. */
export {MyFeedBackController} from './MyFeedBackController';
