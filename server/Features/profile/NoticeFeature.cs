using Common;

namespace Server.Features;

/// <summary>Which events a player's device may tell him of. This server tells no devices; it keeps his choice.</summary>
sealed class NoticeFeature(LocalServer server) : IFeature
{
    /// <summary>Declared wars, the ruins that open, and fleets that are back. Clients have a text for each number.</summary>
    const int Events = 3;

    public void Register(Router router)
    {
        router.On(PushOrders.CLIENT_CUSTOMMSG_PUSH_SEND_BASE_INFO, static (session, args) =>
        {
            // Rewards may differ by language.
            if (args.Int() is var language && Languages.All.Any(known => known.Number == language)) session.Role["language_type"] = language;
        });
        router.On(PushOrders.CLIENT_CUSTOMMSG_PUSH_EVENT_STATE, static (session, args) =>
        {
            if (session.Role.Table("push_event_rec").RowBy("notice id", args.Int()) is { } notice) notice["state"] = args.Int() == 0 ? 0 : 1;
        });
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            var known = player.Thing.Table("push_event_rec");
            for (var notice = 1; notice <= Events; notice++)
                if (known.RowBy("notice id", notice) is null) known.Add(("notice id", notice), ("state", 0));
        });
    }
}
