import { expect, test } from './test'

test('a picture that fails is replaced by its fallback or a placeholder, and one that loads is fetched once', async ({
  page,
}) => {
  const asked: string[] = []
  page.on('request', (request) => asked.push(new URL(request.url()).pathname))
  await page.goto('/gallery#Image')
  await expect(page.getByText('fallback')).toBeVisible()
  const pictures = () =>
    page.locator('img').evaluateAll((all: HTMLImageElement[]) => all.map((one) => one.complete && one.naturalWidth > 0))
  // The other six have no working address, are refused because they could freeze a phone, or show an icon or a letter.
  await expect.poll(pictures).toEqual(Array(8).fill(true))
  expect(asked.filter((path) => path.endsWith('/ETH.png'))).toHaveLength(1)
})
