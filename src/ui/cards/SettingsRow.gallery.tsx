import { useState } from 'react'
import { SettingsCard } from './SettingsCard'
import { SettingsRow } from './SettingsRow'
import { SwitchRow } from '@/ui/forms/SwitchRow'

export function Samples() {
  const [isOn, setIsOn] = useState(true)
  const [isOpen, setIsOpen] = useState(false)
  return (
    <SettingsCard title="Settings">
      <SettingsRow icon="IconVTRPoint" title="Account credit" badge={12} onPress={() => {}} />
      <SettingsRow icon="IconTheme" title="Theme" value="Automatic" onPress={() => {}} />
      <SettingsRow icon="IconDebug" title="Shows more below" isOpen={isOpen} onPress={() => setIsOpen(!isOpen)} />
      <SwitchRow icon="IconFaceId" title="FaceID Verification" isOn={isOn} onPress={() => setIsOn(!isOn)} />
    </SettingsCard>
  )
}
