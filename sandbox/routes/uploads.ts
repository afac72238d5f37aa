/*
 * Takes uploaded pictures on three paths and keeps them in the world's memory under a random name,
 * with their media type beside them.
 */
import {randomUUID} from 'node:crypto';

import type {Service} from '../server';
import {RESULT} from '../world/codes';

/**
 * In bytes: 4 MiB are 4194304.
 */
const LARGEST_PICTURE = 4 * 1024 * 1024;

/** Pictures arrive as form data with one part "upload"; the answer names the stored file. */
export function addUploads(service: Service): void {
  for (const path of ['v1/upload', 'v1/p/upload/feedback', 'v1/p/upload/chat']) {
    service.server.post(`/api/${path}`, async (request, reply) => {
      const {accounts, uploads} = service.world;
      const token = (request.headers.authorization ?? '').replace(/^Bearer\s*/i, '');
      // A request without a token is let through with no account, but a token that matches no
      // session is refused.
      const account = token ? accounts.bySession(token) : undefined;
      if (token && !account) return reply.status(401).send({code: 401});
      if (!request.isMultipart()) return {code: RESULT.BAD_PARAMETER};
      const part = await request.file({limits: {fileSize: LARGEST_PICTURE}});
      if (part?.fieldname !== 'upload') return {code: RESULT.BAD_PARAMETER};
      // The name always ends in .jpg; the stored type tells what the picture is.
      const url = `${randomUUID().replace(/-/g, '').slice(0, 16)}.jpg`;
      uploads.set(url, {type: part.mimetype || 'image/jpeg', data: await part.toBuffer()});
      // Only this path changes the account's photo, and only for a signed-in caller.
      if (path === 'v1/upload' && account) account.photo = url;
      return {code: RESULT.OK, url};
    });
  }
}
