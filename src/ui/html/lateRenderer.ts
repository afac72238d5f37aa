/** Only `LateHtmlView` imports this. The bundler gives no script of its own to a module that others import at once. */
export {HtmlView} from './HtmlView';
