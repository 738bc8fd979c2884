import { useNavigation } from '@react-navigation/native'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppRoute } from '@/config/routes'
import { getOnchainAlertMethods } from '@/data/alerts/requests'
import { getNotificationList, getNotificationSystemSettings } from '@/data/notification/requests'
import { notificationListSelector } from '@/data/notification/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { useRequest } from '@/store/useRequest'
import { EmptyView } from '@/ui/pages/EmptyView'
import { HeaderView } from '@/ui/pages/HeaderView'
import { IconButton } from '@/ui/press/IconButton'
import { Image } from '@/ui/pictures/Image'
import { RenderAfterHeader } from '@/ui/pages/RenderWhenIdle'
import { PagedList } from '@/ui/lists/PagedList'
import { navigate } from '@/ui/navigation'
import { Images } from '@/ui/pictures/Images'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { useNewMarks } from '@/ui/forms/useNewMarks'
import { LoadingNotifications } from './LoadingNotifications'
import { NotificationCard } from './NotificationCard'
import { PushWarning } from './PushWarning'
import { useMarkRead } from './useMarkRead'

const inset = { paddingTop: 12, paddingHorizontal: 16 }

/** The user's notifications, newest first. */
export function NotificationsScreen() {
  const tw = useClasses()
  const { top } = useSafeAreaInsets()
  const isTab = useNavigation().getState()?.type === 'tab'
  return (
    <View style={tw('flex-1 bg-page')}>
      <View style={[tw('bg-card border-b border-line'), { paddingTop: top }]}>
        <HeaderView title={strings('notification.title')} titleType={TextType.HeadingLarge} disableBack={isTab}>
          <IconButton
            icon="IconFillGear"
            label={strings('notification.settings')}
            onPress={() => navigate(AppRoute.NOTIFICATION_SETTING, {})}
          />
        </HeaderView>
      </View>
      <RenderAfterHeader
        placeholder={
          <View style={inset}>
            <LoadingNotifications />
          </View>
        }
      >
        <Notifications />
      </RenderAfterHeader>
    </View>
  )
}

function Notifications() {
  const request = useRequest(getNotificationList)
  const notifications = useAppSelector(notificationListSelector)
  const unread = notifications.filter(({ read }) => !read).map(({ notif_id }) => notif_id)
  const newIds = useNewMarks(unread)
  useMarkRead(notifications[0], request.renew)
  // Loaded early, so that the notification settings open with data.
  useRequest(getOnchainAlertMethods)
  useRequest(getNotificationSystemSettings)
  return (
    <PagedList
      testID="notifications"
      data={notifications}
      request={request}
      keyOf={({ notif_id }) => String(notif_id)}
      renderItem={(notification) => (
        <NotificationCard notification={notification} isNew={newIds.includes(notification.notif_id)} />
      )}
      between="room"
      header={notifications.length ? <PushWarning /> : undefined}
      loading={<LoadingNotifications />}
      empty={
        <EmptyView
          message={strings('notification.no_notification')}
          picture={<Image source={Images.imgNoAlertIcon} twStyle="w-18 h-18" />}
        />
      }
      // The next page loads when the end of the list is 0.8 screens away, which is early, because pages are short. From a greater
      // distance, opening the list would load two pages at once.
      onEndReachedThreshold={0.8}
      contentContainerStyle={inset}
    />
  )
}
