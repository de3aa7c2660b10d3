using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Robbers in old keeps and towers around the main city of each player. A player who drives them out gets their hoard
/// and holds the building for a day. Then robbers return to it.
/// </summary>
sealed class WildFeature(LocalServer server) : IFeature
{
    /// <summary>How many tiles a building covers in each direction around its middle.</summary>
    const int Radius = 1;

    /// <summary>
    /// The largest number of players for whom robbers are placed in a second, so that the server doesn't stall when
    /// many new players arrive together.
    /// </summary>
    const int MaxPlayersPerSecond = 10;

    const long HeldSeconds = ServerDays.Seconds;
    const long OnGuardSeconds = 14_400;

    /// <summary>Seconds until the next attempt to place robbers if there was no free place.</summary>
    const long RetrySeconds = 60;

    /// <summary>The buildings around each city, and the smallest and largest distance from it in tiles.</summary>
    static readonly (CityType Kind, int Level, int MinDistance, int MaxDistance)[] buildings =
    [
        (CityType.CONF_CITY_TYPE_WILD_BUILDING_HSHYD, Level: 1, MinDistance: 9, MaxDistance: 16),
        (CityType.CONF_CITY_TYPE_WILD_BUILDING_Shitoucity, Level: 2, MinDistance: 17, MaxDistance: 28),
    ];

    public const string TableName = "wild_rec";

    /// <summary>For each player's uid, when to check next whether their robbers have to be placed or moved.</summary>
    readonly Dictionary<string, long> nextChecks = [];

    public void Register(Router router)
    {
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_WILD_OCCUPATION, (session, place) =>
            SendState(session, place.X, place.Y)
        );
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => nextChecks.Remove(player.Uid));
        router.EverySecond(now =>
        {
            if (server.Places.Realm is null)
                return;
            var duePlayers = server.World.Players.Where(player =>
                player.Role.MainCityUID.Length > 0 && nextChecks.GetValueOrDefault(player.Uid) <= now
            );
            foreach (var player in duePlayers.Take(MaxPlayersPerSecond))
                PlaceRobbers(player, now);
        });
    }

    void SendState(Session session, int x, int y)
    {
        if (At(x, y) is not { } place)
            return;
        session.Reply(
            MapAnswers.SC_SUB_WILD_BUILG_INFO,
            new WildBuildingState
            {
                Result = Refusal(session.Me, MarchType.PURPOSE_TYPE_FIGHT, place) is null
                    ? WildIslandFightResult.ISLAND_FIGHT_RESULT_SUCCESS
                    : WildIslandFightResult.ISLAND_FIGHT_RESULT_INVALID,
                SecondsToWait = Math.Max(0, OnGuardUntil(session.Me, place) - session.Clock.Now),
                HeldUntil = HolderOf(place) is null ? 0 : place.HeldUntil,
            }
        );
    }

    /// <summary>Places the robbers around a player's home, or moves them there after the player has moved.</summary>
    void PlaceRobbers(Player player, long now)
    {
        var ownPlaces = All.Where(place => place.Near == player.Uid).ToList();
        var nextCheck = long.MaxValue;
        foreach (var (kind, level, minDistance, maxDistance) in buildings)
        {
            var place = ownPlaces.Find(place => place.Kind == kind);
            if (place is not null && !Cities.IsFarFromHome(player, place, maxDistance))
                continue;
            // The player who holds the building keeps it for the whole day, so move it only after that.
            if (place is not null && HolderOf(place) is not null)
                nextCheck = Math.Min(nextCheck, place.HeldUntil);
            else if (FreePlaces.Find(server, player, minDistance, maxDistance) is var (x, y))
            {
                place ??= Frontier.Add(
                    server.World,
                    static piece => piece.WildPlaces,
                    new()
                    {
                        Kind = kind,
                        Level = level,
                        Near = player.Uid,
                    }
                );
                place.X = x;
                place.Y = y;
            }
            else
                nextCheck = Math.Min(nextCheck, now + RetrySeconds);
        }
        nextChecks[player.Uid] = nextCheck;
    }

    // ---------- places

    public IEnumerable<WildPlace> All => Frontier.All(server.World, static piece => piece.WildPlaces);

    public WildPlace? At(int x, int y) => server.World.Tiles.Row<WildPlace>(TableName, x, y);

    /// <summary>Returns the building that covers a tile, either with its middle or with the tiles around it.</summary>
    public WildPlace? Over(int x, int y) => server.World.Tiles.Row<WildPlace>(TableName, x, y, Radius);

    public Player? HolderOf(WildPlace place) =>
        place.HeldUntil > server.Clock.Now ? server.World.PlayerBy(place.Holder) : null;

    /// <summary>Returns the robbers who guard a place, or null while a player holds it.</summary>
    public NpcArmyConf? GuardOf(WildPlace place) =>
        HolderOf(place) is null ? TreasureFeature.FindGuard(place.Level) : null;

    // ---------- conditions

    /// <summary>
    /// Returns the reason why a player's armies can't march to a place for a purpose, as a text key, or null if they
    /// can.
    /// </summary>
    public string? Refusal(Player player, MarchType purpose, WildPlace place)
    {
        var holder = HolderOf(place);
        if (purpose == MarchType.PURPOSE_TYPE_Defend)
            return holder is not null && Alliances.AreAllies(holder, player) ? null : MarchRefusals.Foreign;
        if (purpose != MarchType.PURPOSE_TYPE_FIGHT)
            return MarchRefusals.WrongPurpose;
        if (holder is not null)
            return Alliances.AreAllies(holder, player) ? MarchRefusals.AlreadyOurs : MarchRefusals.Held;
        if (Fields.HasEnough(player))
            return MarchRefusals.HasEnoughLand;
        return OnGuardUntil(player, place) > server.Clock.Now ? MarchRefusals.OnGuard : null;
    }

    /// <summary>
    /// Returns the time from which the player can attack the robbers at a place again, or 0 if they never attacked
    /// them.
    /// </summary>
    static long OnGuardUntil(Player player, WildPlace place) => FindAttack(player, place)?.RestUntil ?? 0;

    /// <summary>Returns the player's last attack on the robbers at a place, or null if there was none.</summary>
    static TriedWildPlace? FindAttack(Player player, WildPlace place)
    {
        var tile = TileOf(place);
        return player.Role.TriedWildPlaces.Find(attack => attack.PackedTile == tile);
    }

    static int TileOf(WildPlace place) => (int)PackedTile.Pack(place.X, place.Y);

    /// <summary>
    /// Puts the robbers on their guard after an attack, whoever won. The player can't attack them again for some hours.
    /// </summary>
    public void PutOnGuard(Player player, WildPlace place)
    {
        var attack = FindAttack(player, place) ?? player.Role.TriedWildPlaces.Add(new() { PackedTile = TileOf(place) });
        attack.RestUntil = server.Clock.Now + OnGuardSeconds;
    }

    /// <summary>Gives a building to the player who has driven the robbers out.</summary>
    /// <returns>The robbers' hoard.</returns>
    public List<Drop> Take(Player player, WildPlace place)
    {
        var now = server.Clock.Now;
        place.Holder = player.Uid;
        place.HeldUntil = now + HeldSeconds;
        // The building is also in the player's list of estates, from which EstateFeature removes it when this time is
        // over.
        Estates.AddConquered(player, place.X, place.Y, place.Kind, place.Level, now, place.HeldUntil);
        var level = Estates.LevelOf(Estates.KindOf(place.Kind)!, place.Level)!;
        var given = Rewards.Give(player, Rewards.Draw(level.RewardID));
        if (server.Sessions.GetValueOrDefault(player) is { } session)
            Rewards.Show(session, given);
        RegionalEvents.Tell(server, player, GameEvent.WildTaken, (place.X, place.Y), $"{place.Kind:D}");
        return given;
    }
}
