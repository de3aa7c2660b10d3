using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// A purchase that raises one hero to a high level. Of the heroes below that level, it raises one with the best
/// quality, and among these the one with the lowest level.
/// </summary>
sealed class FastUpgradeFeature(LocalServer server) : IFeature
{
    const int Success = 1;

    public void Register(Router router)
    {
        router.On(FastUpgradeOrders.SPEED_UPGRADE_CS_QUERY_BUY, static (session, _) => SendNextHero(session));
        server.Events.Listen(GameEvent.Purchased, (player, product, _) =>
        {
            if (product != PayOffers.FastUpgrade)
                return;
            Heroes.RaiseLevel(player, FindCandidates(player)[0], NewLevel(player.World));
            if (server.Sessions.GetValueOrDefault(player) is not { } session)
                return;
            session.Reply(FastUpgradeAnswers.SPEED_UPGRADE_SC_UPDATE_HERO, Success);
            SendNextHero(session);
        });
    }

    static int NewLevel(GameWorld world) => Math.Min(PayOffers.FastUpgradeLevel, Eras.LevelLimit(world));

    /// <summary>Returns the heroes who could still be raised. The next purchase raises the first of them.</summary>
    static List<Hero> FindCandidates(Player player) =>
        [
            .. player
                .Own<Hero>()
                .Where(hero => hero.Level < NewLevel(player.World))
                .OrderByDescending(static hero => hero.Color)
                .ThenBy(static hero => hero.Level)
                .ThenBy(static hero => hero.Uid, StringComparer.Ordinal),
        ];

    public static bool MayBuy(Player player) =>
        PayOffers.CanBuyFastUpgrade(player.Role.MainCityLevel, FindCandidates(player).Count);

    static void SendNextHero(Session session)
    {
        var candidates = FindCandidates(session.Me);
        var next = candidates.FirstOrDefault();
        session.Reply(
            FastUpgradeAnswers.SPEED_UPGRADE_SC_QUERY_BUY,
            new HeroToRaise
            {
                Level = next?.Level ?? 0,
                NewLevel = NewLevel(session.World),
                Candidates = candidates.Count,
                Hero = next?.Config ?? "",
            }
        );
    }
}
