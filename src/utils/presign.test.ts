/*
 * Checks presign against an independent signer, aws4fetch, for the same object, keys and time. The
 * path and token hold characters that must be percent-encoded.
 */
import { AwsV4Signer } from 'aws4fetch'
import { expect, it } from 'vitest'
import { presign } from './presign'

it.each(['a+b/c~d*==', ''])(
  'signs an address as the storage expects it, with token "%s"',
  async (token) => {
    const keys = {
      secretId: 'AKID',
      secretKey: 'secret/+key',
      token,
      startTime: 1724751000,
      expireTime: 1724752800,
    }
    const address = presign(
      'https://cos.test:8443/base',
      "speech-1/4/加 一+(二)'~.mp3",
      'here',
      keys,
    )
    // The signer gets only the lifetime, 1724752800 - 1724751000 = 1800 seconds, and adds the
    // other parameters itself. Comparing the sorted lists includes the signature, while parameter
    // order does not matter.
    const signer = new AwsV4Signer({
      url: address.replace(/\?.*/, '?X-Amz-Expires=1800'),
      accessKeyId: keys.secretId,
      secretAccessKey: keys.secretKey,
      sessionToken: token || undefined,
      service: 's3',
      region: 'here',
      datetime: '20240827T093000Z',
      signQuery: true,
    })
    const { url } = await signer.sign()
    url.searchParams.sort()
    expect([...new URL(address).searchParams].sort()).toEqual([...url.searchParams].sort())
  },
)
