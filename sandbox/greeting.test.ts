import {greeting} from './greeting';

test.each([
  ['no setting', undefined, /the local service \(demo@/],
  ['this service', 'http://127.0.0.1:4010/api/', /the local service \(demo@/],
  ['another port', 'http://localhost:4020/api/', / http:\/\/localhost:4020\/api\/$/],
  ['the real service', 'https://api.example.com/', / https:\/\/api\.example\.com\/$/],
])('with %s for the app, the greeting names its address and the service that it talks to', (_, apiUrl, service) => {
  const text = greeting(4010, {apiUrl});
  expect(text).toMatch(/^The app at http:\/\/localhost:4010 talks to /);
  expect(text).toMatch(service);
});
