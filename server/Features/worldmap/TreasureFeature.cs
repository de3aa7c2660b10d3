using System.Diagnostics;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Treasures around the main city of each player. Any player can take them, and most have a guard. A while after one
/// was taken, another one appears somewhere else. Near each city there is also a great treasure, of which several
/// players can take a share. Explorers, scouts and alliances also find one-time treasures, which no others replace.
/// </summary>
sealed partial class TreasureFeature(LocalServer server) : IFeature
{
    public const string TableName = "treasure_rec";

    /// <summary>The kind of small treasures that are chests.</summary>
    public const int Chest = (int)ResType.RESOURCE_TYPE_ROBBERS;

    /// <summary>The kind of small treasures that are deserted camps.</summary>
    public const int Camp = (int)ResType.RESOURCE_TYPE_PRECIOUS;

    /// <summary>The value of the column "level" for great treasures.</summary>
    const int GreatLevel = 0;

    /// <summary>
    /// The number of one-time treasures of one kind after which the player's oldest one disappears when explorers or
    /// scouts find another.
    /// </summary>
    const int MaxOneTimeTreasures = 10;

    const long RespawnSeconds = 7_200;

    /// <summary>Seconds until the next attempt to place a treasure if there was no free place.</summary>
    const long RetrySeconds = 60;

    /// <summary>The smallest distance at which small treasures are placed around the player's city, in tiles.</summary>
    const int MinDistance = 8;

    /// <summary>
    /// The largest distance of a great treasure from the player's city, in tiles. After the city has moved, small
    /// treasures that are farther away are placed again, too.
    /// </summary>
    const int MaxDistance = 36;

    /// <summary>The maximum number of treasures that are placed in a second.</summary>
    const int MaxPerSecond = 60;

    /// <summary>
    /// The number of treasures that are placed in each second even if finding places takes long. The others follow
    /// later, so that the server doesn't stall when many new players arrive together.
    /// </summary>
    const int MinPerSecond = 20;

    /// <summary>
    /// The time after which no more than <see cref="MinPerSecond"/> treasures are placed in a second.
    /// </summary>
    static readonly TimeSpan timeLimit = TimeSpan.FromMilliseconds(20);

    /// <summary>
    /// The treasures around each city. The easy ones come first, and are placed closest to the city. The table says how
    /// many there are for each item, and they alternate between the item's kinds in <see cref="kindsOfItems"/>.
    /// </summary>
    static IEnumerable<(int Kind, int Level)> UsualTreasures =>
        GameTables
            .Get<DailyWorldTreasureConfig>()
            .Rows.SelectMany(static row =>
            {
                var kinds = kindsOfItems[row.ItemID];
                return Enumerable.Range(0, row.Num).Select(i => kinds[i % kinds.Length]);
            })
            .OrderBy(static treasure => treasure.Level)
            .Append((FirstGreatKind, GreatLevel));

    /// <summary>
    /// The kinds and levels of the treasures on the map that belong to each item in the player's list of daily
    /// treasures.
    /// </summary>
    static readonly Dictionary<string, (int Kind, int Level)[]> kindsOfItems = new()
    {
        ["MapChest"] = [(Chest, 1), (Chest, 2), (Chest, 4), (Chest, 5)],
        ["MapCamp"] = [(Camp, 1), (Camp, 3)],
        ["MapSpring"] = [((int)ResType.RESOURCE_TYPE_SPRING, 1)],
        ["MapDrill"] = [((int)ResType.RESOURCE_TYPE_EXP, 1), ((int)ResType.RESOURCE_TYPE_EXP, 2)],
        ["MapMaster"] = [(MasterLessons.First, 1), (MasterLessons.First + 2, 2)],
    };

    /// <summary>The great treasure that a new player's city gets first, by its id in "BigTreasureData".</summary>
    const int FirstGreatKind = 1;

    /// <summary>The uids of all players whose treasures have been set up since the server was started.</summary>
    readonly HashSet<string> playersWithTreasures = [];

    public void Register(Router router)
    {
        router.EverySecond(PlaceDueTreasures);
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => MoveToNewHome(player, TreasuresOf(player)));
    }

    void PlaceDueTreasures(long now)
    {
        // In a world without provinces there are no routes, so no place for a treasure could be found.
        if (server.Places.Realm is null)
            return;
        // Look for saved treasures only in the first call after the server has started. Players who come later are new
        // and have none.
        var oldTreasures = playersWithTreasures.Count == 0 ? All.ToLookup(static treasure => treasure.Near) : null;
        foreach (var player in server.World.Players)
            if (player.Role.MainCityUID.Length > 0 && playersWithTreasures.Add(player.Uid))
                AddTreasures(player, oldTreasures?[player.Uid] ?? []);
        var startedAt = Stopwatch.GetTimestamp();
        foreach (var (index, treasure) in All.Where(IsDue).Take(MaxPerSecond).ToList().Index())
        {
            if (index >= MinPerSecond && Stopwatch.GetElapsedTime(startedAt) > timeLimit)
                break;
            PlaceSomewhere(treasure);
        }

        bool IsDue(Treasure treasure) => treasure.Back > 0 && treasure.Back <= now;
    }

    /// <summary>
    /// Moves treasures to the player's new home if they are too far from it. One-time treasures stay, and so does a
    /// great treasure of which the player has already had their share.
    /// </summary>
    void MoveToNewHome(Player player, IEnumerable<Treasure> treasures)
    {
        foreach (var treasure in treasures)
            if (
                !treasure.Once
                && treasure.X > 0
                && !IsTakenBy(player, treasure)
                && Cities.IsFarFromHome(player, treasure, MaxDistance)
            )
                treasure.Back = server.Clock.Now;
    }

    /// <summary>
    /// Moves all small treasures around a player's city, including those that were taken. One-time treasures stay.
    /// </summary>
    public void Renew(Player player)
    {
        foreach (var treasure in TreasuresOf(player).Where(CanBeRenewed).ToList())
            PlaceSomewhere(treasure);

        static bool CanBeRenewed(Treasure treasure) => !IsGreat(treasure) && !treasure.Once;
    }

    /// <summary>Returns the small treasure closest to a player's city.</summary>
    /// <param name="item">The id of a daily treasure, or empty for any kind.</param>
    public Treasure? ClosestTo(Player player, string item)
    {
        if (Cities.HomeOf(player) is not var (x, y))
            return null;
        return TreasuresOf(player)
            .Where(treasure => !IsGreat(treasure) && treasure.X > 0 && treasure.Back == 0)
            .Where(treasure => item.Length == 0 || IsKindOfItem(treasure.Kind, item))
            .MinBy(treasure => Math.Abs(treasure.X - x) + Math.Abs(treasure.Y - y));
    }

    static bool IsKindOfItem(int kind, string item) =>
        kindsOfItems.TryGetValue(item, out var kinds)
        && kinds.Any(other => other.Kind == kind || MasterLessons.IsMaster(other.Kind) && MasterLessons.IsMaster(kind));

    // ---------- great treasures

    /// <summary>Returns the great treasure near a player's city, if they can take it.</summary>
    public Treasure? GreatFor(Player player) =>
        TreasuresOf(player)
            .FirstOrDefault(treasure => IsGreat(treasure) && treasure.X > 0 && Refusal(player, treasure) is null);

    /// <summary>
    /// Places another great treasure near a player's city instead of the one that they took. It is of a sort that they
    /// can still take today.
    /// </summary>
    /// <param name="pay">Called when there is a place for the treasure. Returns false if the player can't pay.</param>
    /// <returns>The treasure, or null if the player can't take any more today, there is no place, or they didn't
    /// pay.</returns>
    public Treasure? FindGreat(Player player, Func<bool> pay)
    {
        if (
            HasTakenAllGreat(player)
            || TreasuresOf(player).FirstOrDefault(IsGreat) is not { } treasure
            || PlaceFor(player, GreatLevel) is not var (x, y)
            || !pay()
        )
            return null;
        treasure.Kind = NextKind(treasure, player);
        treasure.Taken = "";
        treasure.Back = 0;
        PutAt(treasure, x, y);
        return treasure;
    }

    /// <summary>Returns whether the player has taken as many great treasures of every sort as a day allows.</summary>
    public bool HasTakenAllGreat(Player player) =>
        GameTables.Get<BigTreasureDataConfig>().Rows.All(row => !CanAppear(row.ID) || HasEnough(player, row.ID));

    /// <summary>Returns whether a great treasure can appear yet. Some need a later era.</summary>
    bool CanAppear(int greatKind) =>
        GameTables.Get<BigTreasureDataConfig>().Find(greatKind) is { } great
        && GameTables.Get<BigTreasureConfig>().Find("TreasureType", great.TreasureType)?.RefreshEra
            <= Eras.Now(server.World);

    // ---------- the treasures of a city

    /// <summary>
    /// Returns the treasures that belong to a player's city, including those that have no place at the moment.
    /// </summary>
    IEnumerable<Treasure> TreasuresOf(Player player) => All.Where(treasure => treasure.Near == player.Uid);

    IEnumerable<Treasure> All => Frontier.All(server.World, static piece => piece.Treasures);

    /// <param name="oldTreasures">The treasures that are already around the player's city.</param>
    void AddTreasures(Player player, IEnumerable<Treasure> oldTreasures)
    {
        MoveToNewHome(player, oldTreasures);
        // A new player has no treasures yet, and a world saved by an older version may lack some kinds. Add what is
        // missing.
        var oldGroups = oldTreasures
            .Where(static treasure => !treasure.Once)
            .Select(static treasure => GroupOf(treasure.Kind, treasure.Level))
            .ToList();
        foreach (var (kind, level) in UsualTreasures)
            if (!oldGroups.Remove(GroupOf(kind, level)))
                Frontier.Add(
                    server.World,
                    static piece => piece.Treasures,
                    new()
                    {
                        Kind = kind,
                        Level = level,
                        Near = player.Uid,
                        Back = server.Clock.Now,
                    }
                );

        // Great treasures are followed by other great ones, and masters by other masters, so treat each group as one
        // kind.
        static (int Kind, int Level) GroupOf(int kind, int level)
        {
            if (level == GreatLevel)
                return (FirstGreatKind, level);
            return (MasterLessons.IsMaster(kind) ? MasterLessons.First : kind, level);
        }
    }

    /// <summary>
    /// Returns the kind of the treasure that replaces one that was taken. A great treasure is followed by another kind
    /// of great treasure, and a master by another master.
    /// </summary>
    /// <param name="finder">If given, the next great treasure is one that this player can still take today.</param>
    int NextKind(Treasure taken, Player? finder = null)
    {
        var kind = taken.Kind;
        if (IsGreat(taken))
        {
            var greatKinds = GameTables.Get<BigTreasureDataConfig>().Rows.Count;
            return Enumerable
                .Range(kind, greatKinds)
                .Select(next => next % greatKinds + 1)
                .FirstOrDefault(next => CanAppear(next) && (finder is null || !HasEnough(finder, next)), kind);
        }
        if (!MasterLessons.IsMaster(kind))
            return kind;
        return kind == MasterLessons.Last ? MasterLessons.First : kind + 1;
    }

    // ---------- one-time treasures

    /// <summary>Places a one-time treasure near a player's city.</summary>
    /// <returns>The treasure's place, or null if no free one has been found yet.</returns>
    public (int X, int Y)? PlaceOnce(Player player, int kind, int level)
    {
        var treasure = AddOnce(player, kind, level);
        PlaceSomewhere(treasure);
        return treasure.X > 0 ? (treasure.X, treasure.Y) : null;
    }

    /// <summary>
    /// Places a one-time treasure that explorers or scouts have found near a place. If a player leaves too many of a
    /// kind untouched, the oldest disappears.
    /// </summary>
    /// <returns>The treasure's place, or null if there is no free one within the range.</returns>
    public (int X, int Y)? PlaceOnce(Player player, int kind, int level, (int X, int Y) middle, int range)
    {
        if (FreePlaces.Find(server, player, minDistance: 1, maxDistance: range, centre: middle) is not var (x, y))
            return null;
        var earlierOnes = TreasuresOf(player).Where(treasure => treasure.Once && treasure.Kind == kind).ToList();
        if (earlierOnes.Count >= MaxOneTimeTreasures)
            Remove(earlierOnes[0], nextTime: 0);
        PutAt(AddOnce(player, kind, level), x, y);
        return (x, y);
    }

    Treasure AddOnce(Player player, int kind, int level) =>
        Frontier.Add(
            server.World,
            static piece => piece.Treasures,
            new()
            {
                Kind = kind,
                Level = level,
                Near = player.Uid,
                Once = true,
            }
        );

    // ---------- places

    public Treasure? At(int x, int y) => server.World.Tiles.Row<Treasure>(TableName, x, y);

    /// <summary>Returns whether a treasure covers a tile. Great ones also cover the tiles around their middle.</summary>
    public bool Covers(int x, int y) =>
        server
            .World.Tiles.Rows<Treasure>(TableName, x, y, BuildSite.TilesBesideMiddle)
            .Any(treasure => IsGreat(treasure) || (treasure.X, treasure.Y) == (x, y));

    public static bool IsGreat(Treasure treasure) => treasure.Level == GreatLevel;

    /// <summary>
    /// Puts a treasure on free land that the player's armies can reach, or tries again later if there is none.
    /// </summary>
    void PlaceSomewhere(Treasure treasure)
    {
        var player = server.World.PlayerBy(treasure.Near);
        var place = player is null ? null : PlaceFor(player, treasure.Level);
        treasure.Taken = "";
        treasure.Back = place is null ? server.Clock.Now + RetrySeconds : 0;
        if (place is var (x, y))
            PutAt(treasure, x, y);
    }

    public void PutAt(Treasure treasure, int x, int y)
    {
        MarkChanged(treasure);
        treasure.X = x;
        treasure.Y = y;
        MarkChanged(treasure);
    }

    void MarkChanged(Treasure treasure)
    {
        if (treasure.X > 0)
            server.Rules.Feature<MapFeature>().MarkChanged(treasure.X, treasure.Y);
    }

    /// <summary>Returns a free place for a treasure. Better treasures are farther away.</summary>
    (int X, int Y)? PlaceFor(Player player, int level)
    {
        const int nearestPerLevel = 4;
        const int farthestPerLevel = 6;
        if (level == GreatLevel)
            return FreePlaces.Find(server, player, MaxDistance / 2, MaxDistance);
        return FreePlaces.Find(
            server,
            player,
            minDistance: MinDistance + nearestPerLevel * (level - 1),
            maxDistance: Math.Min(MinDistance + farthestPerLevel * level, MaxDistance)
        );
    }
}
