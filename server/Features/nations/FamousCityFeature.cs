using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The places that alliances hold on the map, such as famous cities, with the upgrades of these places and their
/// bonuses for members.
/// </summary>
sealed class FamousCityFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// For each player, a hash of everything that gives their alliance bonuses, from the last calculation.
    /// </summary>
    readonly Dictionary<Player, int> lastHashes = [];

    public void Register(Router router)
    {
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD,
            AllianceOrders.CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP,
            AllianceOrders.CS_GUILD_QUERY_GUILD_WONDER_LEVELUP
        );
        router.On(AllianceOrders.CS_GUILD_REQUEST_GUILD_CITY_INFO, (session, _) => SendPlaces(session));
        router.On<MapPoint>(AllianceOrders.CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP, OnUpgrade);
        router.On<MapPoint>(AllianceOrders.CS_GUILD_QUERY_GUILD_WONDER_LEVELUP, OnUpgrade);
        foreach (var moment in new GameEvent[] { GameEvent.AllianceJoined, GameEvent.Entered })
            server.Events.Listen(moment, (player, _, _) => RevealPlaces(player));
        router.EverySecond(now =>
        {
            FinishUpgrades(now);
            UpdateBonuses();
        });
    }

    /// <summary>
    /// Sends everything that the player's alliance holds on the map: famous cities, wonders, bridges and ports, and
    /// the buildings of its own. For a player without an alliance, the list is empty.
    /// </summary>
    void SendPlaces(Session session)
    {
        var places = new List<AlliancePlace>();
        if (Alliances.Of(session.Me) is { } alliance)
        {
            foreach (var city in FamousCities.PlacesOf(alliance))
                Add(city.X, city.Y, city.Name, (CityType)city.Kind, city.Level);
            foreach (var fort in Forts.Of(server.World, alliance))
                Add(fort.X, fort.Y, fort.Name, fort.Kind, fort.Level);
        }
        session.Reply(AllianceAnswers.SC_GUILD_REQUEST_GUILD_CITY_INFO, new AlliancePlaceList { Places = places });

        void Add(int x, int y, string name, CityType kind, int level) =>
            places.Add(
                new()
                {
                    Area = server.Places.AreaAt(x, y).Area,
                    Name = name,
                    Kind = kind,
                    X = x,
                    Y = y,
                    Level = level,
                }
            );
    }

    /// <summary>
    /// Lifts the fog from the provinces where the alliance holds famous cities, wonders, bridges or ports. A player who
    /// joined after these were taken would still see fog there.
    /// </summary>
    void RevealPlaces(Player player)
    {
        if (Alliances.Of(player) is not { } alliance)
            return;
        foreach (var place in FamousCities.PlacesOf(alliance))
            Fog.ExploreProvince(player, server.Places.AreaAt(place.X, place.Y).Province);
    }

    // ---------- upgrades

    void OnUpgrade(Session session, MapPoint place)
    {
        var city = Cities.At(server, place.X, place.Y);
        if (!FamousCities.IsOurs(session.Me, city))
            session.Refuse(MarchRefusals.Foreign);
        else if (FamousCities.BeginUpgrade(server, city!.State!) is { } refusal)
            session.Refuse(refusal);
    }

    void FinishUpgrades(long now)
    {
        foreach (var alliance in server.World.All<Alliance>())
        foreach (var city in FamousCities.PlacesOf(alliance))
        {
            var end = city.FamousWorkEnd;
            if (end <= 0 || end > now)
                continue;
            city.Level += 1;
            city.FamousWorkEnd = 0;
            News.Tell(server, alliance, "Fort_Done", city.Name, city.X, city.Y, city.Level);
        }
    }

    // ---------- bonuses of members

    static int HashOfHoldings(GameWorld world, Alliance alliance)
    {
        var hash = Nations.IsNation(alliance) ? alliance.State : 0;
        foreach (var place in FamousCities.PlacesOf(alliance).Concat<IMapPlace>(AllianceLand.Of(alliance)))
            hash = HashCode.Combine(hash, place.X, place.Y, place.Level);
        foreach (var fort in Forts.Of(world, alliance))
            hash = HashCode.Combine(hash, fort.Kind, fort.Level);
        return hash;
    }

    /// <summary>
    /// Recalculates the bonuses of players whose alliance has gained or lost something. It finds them by comparing
    /// hashes, so code that makes such changes doesn't have to call it.
    /// </summary>
    void UpdateBonuses()
    {
        var hashes = new Dictionary<string, int>();
        foreach (var alliance in server.World.All<Alliance>())
            hashes[alliance.Name] = HashOfHoldings(server.World, alliance);
        foreach (var player in server.World.Players)
        {
            var hash = hashes.GetValueOrDefault(player.Role.GuildName);
            if (lastHashes.GetValueOrDefault(player) == hash)
                continue;
            lastHashes[player] = hash;
            server.Rules.BuffsChanged(player);
        }
    }
}
