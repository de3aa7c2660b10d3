using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// A purchase that raises one hero to a high level at once. Among the best heroes below that level, it is the one with
/// the lowest.
/// </summary>
sealed class RiseFeature(LocalServer server) : IFeature
{
    const int Shown = 1;

    public void Register(Router router)
    {
        router.On(FastUpgradeOrders.SPEED_UPGRADE_CS_QUERY_BUY, static (session, _) => Tell(session));
        server.Events.Listen(GameEvent.Purchased, (player, product, _) =>
        {
            if (product != PayOffers.Rise)
                return;
            Heroes.RaiseLevel(player, Waiting(player)[0], LevelNow(player.World));
            if (server.Sessions.GetValueOrDefault(player) is not { } session)
                return;
            session.Reply(FastUpgradeAnswers.SPEED_UPGRADE_SC_UPDATE_HERO, Shown);
            Tell(session);
        });
    }

    static int LevelNow(GameWorld world) => Math.Min(PayOffers.RiseTo, Eras.LevelLimit(world));

    /// <summary>Returns the heroes who could still be raised, in the order in which it happens.</summary>
    static List<Thing> Waiting(Player player) =>
        [
            .. player
                .Own(Schema.HeroOwner)
                .Where(hero => hero.Int("Level") < LevelNow(player.World))
                .OrderByDescending(static hero => hero.Int("Color"))
                .ThenBy(static hero => hero.Int("Level"))
                .ThenBy(static hero => hero.Uid, StringComparer.Ordinal),
        ];

    public static bool MayBuy(Player player) =>
        player.Thing.Int("MainCityLevel") >= PayOffers.RiseCastle && Waiting(player).Count > 0;

    /// <summary>
    /// Sends the next hero, their level before and after a purchase, and how many heroes could be raised.
    /// </summary>
    static void Tell(Session session)
    {
        var waiting = Waiting(session.Me);
        session.Reply(
            FastUpgradeAnswers.SPEED_UPGRADE_SC_QUERY_BUY,
            waiting.FirstOrDefault()?.Int("Level") ?? 0,
            LevelNow(session.World),
            waiting.Count,
            waiting.FirstOrDefault()?.Text("Config") ?? ""
        );
    }
}
