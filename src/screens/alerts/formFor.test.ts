import { mapKeys } from 'es-toolkit'
import { expect, test } from 'vitest'
import { type OnchainAlertConfig, OnchainAlertType } from '@/data/alerts/records'
import type { AlertSubject } from './subject'
import { formFor, targetToSave } from './formFor'

const { ALERT_TOKEN, ALERT_WALLET, ALERT_ENTITY, ALERT_SMART_TRADER_MOVEMENT } = OnchainAlertType

const eth = { symbol: 'ETH', name: 'Ethereum', logo_url: 'eth.png' }
const address = '0x52908400098527886E0F7030069857D2E4169EE7'
const whale = { address, name: 'Whale', icon: 'color_#F5222D', logo_url: 'whale.png' }
const fund = { entity_id: 7, name: 'Fund', icon: 'color_#000000', logo_url: 'fund.png', addressCount: 3 }
const stored = (alert_type: OnchainAlertType, alert_target: string, min_amount: number, alert_target_name = ''): AlertSubject => {
  const face = { alert_target_name, alert_target_icon: 'color_#F5222D', alert_target_logo_url: 'logo.png' }
  const alert = { ...face, alert_id: 1, alert_type, alert_target, alert_target_type: 0, min_amount, update_time: 1 }
  return { alert: alert as OnchainAlertConfig }
}

/** `amount` is the field's initial value and `isByAmount` whether it is in use. `saved` are the stored fields of the target. */
test.each<
  [string, AlertSubject, minimum: number | undefined, amount: number, isByAmount: boolean, saved: Record<string, string>]
>([
  ['a token', { type: ALERT_TOKEN, target: eth }, 1234.5, 1235, false, { target: 'ETH', name: 'Ethereum' }],
  [
    'a token without a name or minimum',
    { type: ALERT_TOKEN, target: { ...eth, name: '' } },
    0,
    0,
    false,
    { target: 'ETH', name: 'ETH' },
  ],
  [
    'a label, with its address in lower case',
    { type: ALERT_WALLET, target: whale },
    1000,
    1000,
    false,
    { target: address.toLowerCase(), name: 'Whale', icon: 'color_#F5222D', logo_url: 'whale.png' },
  ],
  ['an entity', { type: ALERT_ENTITY, target: fund }, undefined, 0, false, { target: '7', name: 'Fund', icon: 'color_#000000' }],
  ['a feed', { type: ALERT_SMART_TRADER_MOVEMENT }, 1000, 1000, false, { target: '0', name: 'Smart money moves' }],
  ['the alert of a token', stored(ALERT_TOKEN, 'ETH', 5000.2, 'Ethereum'), 1000, 5001, true, { target: 'ETH', name: 'Ethereum' }],
  [
    'the alert of a label, with its address as it was stored',
    stored(ALERT_WALLET, address, 2500, 'Whale'),
    1000,
    2500,
    true,
    { target: address, name: 'Whale', icon: 'color_#F5222D', logo_url: 'logo.png' },
  ],
  ['the alert of an entity', stored(ALERT_ENTITY, '7', 0), 1000, 1000, false, { target: '7', name: '', icon: 'color_#F5222D' }],
  [
    'the alert of a feed',
    stored(ALERT_SMART_TRADER_MOVEMENT, '0', 0),
    1000,
    1000,
    true,
    { target: '0', name: 'Smart money moves' },
  ],
])('the form for %s', (_, subject, minimum, amount, isByAmount, saved) => {
  const form = formFor(subject, minimum)!
  expect(form).toMatchObject({ amount, isByAmount, hasAmount: true })
  const named = mapKeys(saved, (_value, key: string) => `alert_target${key === 'target' ? '' : `_${key}`}`)
  expect(targetToSave(form.watched)).toEqual({ alert_type: form.watched.alert_type, ...named })
})
