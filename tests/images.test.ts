import { expect, test } from './test'

test('a picture that fails makes way for the next or its placeholder, and one that is there is fetched once', async ({
  page,
}) => {
  const asked: string[] = []
  page.on('request', (request) => asked.push(new URL(request.url()).pathname))
  await page.goto('/gallery#Image')
  await expect(page.getByText('fallback')).toBeVisible()
  const pictures = () =>
    page.locator('img').evaluateAll((all: HTMLImageElement[]) => all.map((one) => one.complete && one.naturalWidth > 0))
  // The other six have no address that works, hold what could stop a phone, or show an icon or a letter.
  await expect.poll(pictures).toEqual(Array(8).fill(true))
  expect(asked.filter((path) => path.endsWith('/ETH.png'))).toHaveLength(1)
})
