import { expect, test } from 'vitest'
import { withoutContents } from './withoutContents'

test.each([
  {
    what: 'a press',
    step: {
      category: 'touch',
      message: 'Touch event within element: abandon',
      data: { path: [{ label: 'abandon' }, { name: 'Touchable', label: 'abandon' }, { name: 'SecretWord', file: 'a.tsx' }] },
    },
    told: { category: 'touch', message: 'Touchable', data: { path: ['Touchable', 'SecretWord'] } },
  },
  {
    what: 'impatient presses',
    step: { message: '7', data: { clickCount: 3, node: { textContent: '7' }, path: [{ name: 'Touchable', label: '7' }] } },
    told: { message: 'Touchable', data: { path: ['Touchable'] } },
  },
  {
    what: 'a request',
    step: { data: { method: 'GET', url: 'https://api.example/get_info?address=0x1#2' } },
    told: { data: { method: 'GET', url: 'https://api.example/get_info' } },
  },
  { what: 'a page', step: { message: 'Wallet' }, told: { message: 'Wallet' } },
])('a crash report tells of $what, and nothing of what stood there', ({ step, told }) => {
  expect(withoutContents(step)).toEqual(told)
})
