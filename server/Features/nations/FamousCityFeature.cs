using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>What alliances hold on the map, and the upgrades of their famous cities.</summary>
sealed class FamousCityFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// For each player, a hash of everything that gives their alliance bonuses, from the last calculation.
    /// </summary>
    readonly Dictionary<Player, int> lastShares = [];

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_REQUEST_GUILD_CITY_INFO, (session, _) =>
        {
            var alliance = Alliances.Of(session.Me);
            var cities = alliance is null ? [] : FamousCities.PlacesOf(alliance);
            List<Thing> forts = alliance is null ? [] : [.. Forts.Of(server.World, alliance)];
            session.Reply(
                AllianceAnswers.SC_GUILD_REQUEST_GUILD_CITY_INFO,
                [
                    cities.Count + forts.Count,
                    .. cities.SelectMany(city =>
                        new object[]
                        {
                            server.Places.AreaAt(city.Int("x"), city.Int("y")).Area,
                            new WideText(city.Text("name")),
                            city.Int("kind"),
                            city.Int("x"),
                            city.Int("y"),
                            city.Int("level"),
                        }
                    ),
                    .. forts.SelectMany(fort =>
                        new object[]
                        {
                            server.Places.AreaAt(fort.Int("x"), fort.Int("y")).Area,
                            new WideText(fort.Text("name")),
                            fort.Int("kind"),
                            fort.Int("x"),
                            fort.Int("y"),
                            fort.Int("level"),
                        }
                    ),
                ]
            );
        });
        router.On(AllianceOrders.CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP, OnRaise);
        router.On(AllianceOrders.CS_GUILD_QUERY_GUILD_WONDER_LEVELUP, OnRaise);
        foreach (var moment in (GameEvent[])[GameEvent.AllianceJoined, GameEvent.Entered])
            server.Events.Listen(moment, (player, _, _) => Show(player));
        router.EverySecond(now =>
        {
            var shares = new Dictionary<string, int>();
            foreach (var alliance in server.World.All(Alliances.Kind))
            {
                foreach (var city in FamousCities.PlacesOf(alliance))
                    if (city.Long("raised") is > 0 and var end && end <= now)
                    {
                        (city["level"], city["raised"]) = (city.Int("level") + 1, 0L);
                        News.Tell(
                            server,
                            alliance,
                            "Fort_Done",
                            city.Text("name"),
                            city["x"],
                            city["y"],
                            city["level"]
                        );
                    }
                shares[alliance.Text("name")] = HashOfHoldings(server.World, alliance);
            }
            foreach (var player in server.World.Players)
                Follow(player, shares.GetValueOrDefault(player.Thing.Text("GuildName")));
        });
    }

    /// <summary>
    /// Lifts the fog from the alliance's places. Players who join after a place was taken would still have fog there.
    /// </summary>
    void Show(Player player)
    {
        if (Alliances.Of(player) is not { } alliance)
            return;
        foreach (var place in FamousCities.PlacesOf(alliance))
            Fog.RevealProvince(player, server.Places.AreaAt(place.Int("x"), place.Int("y")).Province);
    }

    void OnRaise(Session session, Args args)
    {
        var city = Cities.At(server, args.Int(), args.Int());
        if (!FamousCities.IsOurs(session.Me, city))
            session.Refuse("March_Foreign");
        else if (FamousCities.Raise(server, city!.State!) is { } refusal)
            session.Refuse(refusal);
    }

    // ---------- bonuses of members

    static int HashOfHoldings(GameWorld world, Thing alliance)
    {
        var share = Nations.IsNation(alliance) ? alliance.Int("state") : 0;
        foreach (var city in FamousCities.PlacesOf(alliance).Concat(AllianceLand.Of(alliance)))
            share = HashCode.Combine(share, city.Int("x"), city.Int("y"), city.Int("level"));
        foreach (var fort in Forts.Of(world, alliance))
            share = HashCode.Combine(share, fort.Int("kind"), fort.Int("level"));
        return share;
    }

    /// <summary>
    /// Calculates a player's bonuses again after a change. Comparing hashes here means that no code that makes such
    /// changes has to do it.
    /// </summary>
    void Follow(Player player, int share)
    {
        if (lastShares.GetValueOrDefault(player) == share)
            return;
        lastShares[player] = share;
        server.Rules.BuffsChanged(player);
    }
}
