using Common;

namespace Server.Features;

/// <summary>
/// The events about which players want notifications on their device. This server sends none, but saves the choice.
/// </summary>
sealed class NotificationFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The number of events for which there are notifications: a declared war, the opening of the ruins, and a
    /// returning fleet. Clients have a text for each.
    /// </summary>
    const int EventCount = 3;

    public void Register(Router router)
    {
        router.On<PushDevice>(PushOrders.CLIENT_CUSTOMMSG_PUSH_SEND_BASE_INFO, static (session, device) =>
        {
            // Store the language in the player's property "language_type", where clients can read it.
            if (Languages.All.Any(language => language.Number == device.Language))
                session.Role.LanguageType = device.Language;
        });
        router.On<SwitchNotifications>(PushOrders.CLIENT_CUSTOMMSG_PUSH_EVENT_STATE, static (session, order) =>
        {
            if (session.Role.PushNotices.Find(notice => notice.NoticeId == order.Event) is { } notice)
                notice.State = order.IsOff;
        });
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            var notices = player.Role.PushNotices;
            for (var id = 1; id <= EventCount; id++)
                if (!notices.Exists(notice => notice.NoticeId == id))
                    notices.Add(new() { NoticeId = id });
        });
    }
}
