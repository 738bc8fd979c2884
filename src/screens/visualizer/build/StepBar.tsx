import { Fragment } from 'react'
import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'
import { useClasses } from '@/ui/theme/theme'
import { type Plan, type Step, steps } from './plan'

/** Shows the steps, and which one the user is on. */
export function StepBar({ plan }: { plan: Plan }) {
  const tw = useClasses()
  const isTight = useIsTight() // With little space, only the title of the current step is shown.
  const isDone = { address: plan.addresses.length > 0, token: plan.addresses.length > 0 && plan.tokens.length > 0, finish: false }
  return (
    <View style={tw('h-10 px-4 flex-row items-center justify-center gap-2')}>
      {steps.map((step, index) => (
        <Fragment key={step}>
          {index > 0 && <View style={[tw('bg-line'), { flexGrow: 1, maxWidth: 32, height: 1 }]} />}
          <View aria-current={step === plan.step ? 'step' : undefined} style={tw('shrink flex-row items-center gap-1')}>
            <Mark number={index + 1} isShown={step === plan.step} isDone={isDone[step]} />
            {(step === plan.step || !isTight) && (
              <Text
                type={TextType.BodySmall}
                label={strings(`visualizer.${step satisfies Step}`)}
                numberOfLines={1}
                twClassName={`shrink ${step === plan.step ? '' : 'text-secondary'}`}
              />
            )}
          </View>
        </Fragment>
      ))}
    </View>
  )
}

function Mark({ number, isShown, isDone }: { number: number; isShown: boolean; isDone: boolean }) {
  const tw = useClasses()
  const circle = 'w-5 h-5 items-center justify-center rounded-full'
  if (isDone && !isShown) {
    return (
      <View style={tw(`${circle} bg-positivePrimary`)}>
        <Icon name="IconCheckmark" size={12} color={AppColors.white} />
      </View>
    )
  }
  return (
    <View style={tw(`${circle} border ${isShown ? 'border-accentPrimary' : 'border-line'}`)}>
      <Text
        type={TextType.BodySmallBold}
        label={String(number)}
        twClassName={isShown ? 'text-accentPrimary' : 'text-secondary'}
      />
    </View>
  )
}
