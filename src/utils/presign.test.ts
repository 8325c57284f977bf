import { AwsV4Signer } from 'aws4fetch'
import { expect, it } from 'vitest'
import { presign } from './presign'

it('signs an address as the storage expects it', async () => {
  const keys = {
    secretId: 'AKID',
    secretKey: 'secret/+key',
    token: 'a+b/c~d*==',
    startTime: 1724751000,
    expireTime: 1724752800,
  }
  const address = presign('https://cos.test:8443/base', "speech-1/4/加 一+(二)'~.mp3", 'here', keys)
  const signer = new AwsV4Signer({
    url: address.replace(/\?.*/, '?X-Amz-Expires=1800'),
    accessKeyId: keys.secretId,
    secretAccessKey: keys.secretKey,
    sessionToken: keys.token,
    service: 's3',
    region: 'here',
    datetime: '20240827T093000Z',
    signQuery: true,
  })
  const { url } = await signer.sign()
  url.searchParams.sort()
  expect([...new URL(address).searchParams].sort()).toEqual([...url.searchParams].sort())
})
