using Common;

namespace Server.Features;

/// <summary>
/// The events about which players want notifications on their device. This server sends none, but saves the choice.
/// </summary>
sealed class NoticeFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The number of these events: declared wars, the opening of the ruins, and returning fleets. Clients have a text
    /// for each.
    /// </summary>
    const int Events = 3;

    public void Register(Router router)
    {
        router.On(PushOrders.CLIENT_CUSTOMMSG_PUSH_SEND_BASE_INFO, static (session, args) =>
        {
            // The language is saved because rewards may depend on it.
            if (args.Int() is var language && Languages.All.Any(known => known.Number == language))
                session.Role["language_type"] = language;
        });
        router.On(PushOrders.CLIENT_CUSTOMMSG_PUSH_EVENT_STATE, static (session, args) =>
        {
            if (session.Role.Table("push_event_rec").RowBy("notice id", args.Int()) is { } notice)
                notice["state"] = args.Int() == 0 ? 0 : 1;
        });
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            var known = player.Thing.Table("push_event_rec");
            for (var notice = 1; notice <= Events; notice++)
                if (known.RowBy("notice id", notice) is null)
                    known.Add(("notice id", notice), ("state", 0));
        });
    }
}
