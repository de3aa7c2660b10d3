using Common;

namespace Server.Features;

/// <summary>
/// The events about which the player wants notifications on their device. This server sends no notifications, but saves
/// the choice.
/// </summary>
sealed class NotificationFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<SwitchNotifications>(PushOrders.CLIENT_CUSTOMMSG_PUSH_EVENT_STATE, static (session, order) =>
        {
            if (session.Role.PushNotices.Find(notice => notice.NoticeId == order.Event) is { } notice)
                notice.State = order.IsOff;
        });
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            var notices = player.Role.PushNotices;
            foreach (var kind in Enum.GetValues<NotificationEvent>())
                if (!notices.Exists(notice => notice.NoticeId == kind))
                    notices.Add(new() { NoticeId = kind });
        });
    }
}
