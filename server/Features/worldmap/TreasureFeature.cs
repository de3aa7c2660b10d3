using System.Diagnostics;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Treasures around the main city of each player. Any player can take them, and most have a guard. A while after one
/// was taken, another one appears somewhere else. Great treasures are shared by many players, and there is a new one
/// each day.
/// </summary>
sealed class TreasureFeature(LocalServer server) : IFeature
{
    public const string Treasures = "treasure_rec";

    /// <summary>The property that counts today's treasures with double contents.</summary>
    public const string DoubleGoods = "DoubleSilverCount";

    /// <summary>The property that counts today's treasures with double experience.</summary>
    public const string DoubleLessons = "DoubleExpCount";

    // The place of the great treasure that the player has taken today. It is stored only for treasures of which a
    // player can take just one.
    public const string ChosenX = "fltPosX";
    public const string ChosenY = "fltPosZ";

    /// <summary>The value of the column "level" for great treasures.</summary>
    const int Great = 0;

    /// <summary>
    /// The largest number of treasures of one kind that explorers have found for a player and that nobody has taken
    /// yet.
    /// </summary>
    const int MostFinds = 10;

    const long RespawnSeconds = 7_200;

    /// <summary>Seconds until the next attempt to place a treasure if there was no free place.</summary>
    const long RetrySeconds = 60;

    /// <summary>The smallest distance of a treasure from the player's city, in tiles.</summary>
    const int Nearest = 8;

    /// <summary>The largest distance of a treasure from the player's city, in tiles.</summary>
    const int Farthest = 36;

    /// <summary>The largest number of points that a route to a treasure can have.</summary>
    const int LongestRoute = 249;

    /// <summary>
    /// The largest number of places that are tried for a treasure. It is high, because few places are free among fields
    /// and woods.
    /// </summary>
    const int MostPlaces = 1000;

    /// <summary>
    /// The largest number of routes that are calculated to place a treasure. It is low, because finding a route takes
    /// long.
    /// </summary>
    const int MostRoutes = 30;

    /// <summary>
    /// The longest route to a treasure, as a multiple of the straight distance. Places with a longer one are used only
    /// if no better place is found.
    /// </summary>
    const int Detour = 3;

    /// <summary>
    /// The number of places with a long detour after which the search for a better one ends. The first of these places
    /// is then used.
    /// </summary>
    const int MostDetours = 8;

    /// <summary>The maximum number of treasures that are placed in a second.</summary>
    const int MostPerSecond = 60;

    /// <summary>
    /// The number of treasures that are placed in each second even if finding places takes long. The others follow
    /// later, so that the server doesn't stall when many new players arrive together.
    /// </summary>
    const int LeastPerSecond = 20;

    static readonly TimeSpan mostTimePerSecond = TimeSpan.FromMilliseconds(20);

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
            .Append((GreatTreasure, Great));

    /// <summary>
    /// The kinds and levels of the treasures on the map that belong to each item in the player's list of daily
    /// treasures.
    /// </summary>
    static readonly Dictionary<string, (int Kind, int Level)[]> kindsOfItems = new()
    {
        ["MapChest"] = [(139, 1), (139, 2), (139, 4), (139, 5)],
        ["MapCamp"] = [(140, 1), (140, 3)],
        ["MapSpring"] = [(171, 1)],
        ["MapDrill"] = [(172, 1), (172, 2)],
        ["MapMaster"] = [(MasterLessons.First, 1), (MasterLessons.First + 2, 2)],
    };

    const int GreatTreasure = 1;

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
        var oldTreasures = playersWithTreasures.Count == 0 ? Rows.ToLookup(static row => row.Near) : null;
        foreach (var player in server.World.Players)
            if (player.Role.MainCityUID.Length > 0 && playersWithTreasures.Add(player.Uid))
                AddTreasures(player, oldTreasures?[player.Uid] ?? []);
        var startedAt = Stopwatch.GetTimestamp();
        var placed = 0;
        foreach (var treasure in Rows.Where(IsDue).Take(MostPerSecond).ToList())
        {
            if (placed >= LeastPerSecond && Stopwatch.GetElapsedTime(startedAt) > mostTimePerSecond)
                break;
            PlaceSomewhere(treasure);
            placed++;
        }

        bool IsDue(Treasure treasure)
        {
            var back = treasure.Back;
            return back > 0 && back <= now;
        }
    }

    /// <summary>
    /// Moves treasures to the player's new home if they are too far from it. A great treasure stays if the player has
    /// already had their share: others can still take theirs, and the next day brings a new one.
    /// </summary>
    void MoveToNewHome(Player player, IEnumerable<Treasure> treasures)
    {
        foreach (var treasure in treasures)
            if (
                !treasure.Once
                && treasure.X > 0
                && !IsTakenBy(player, treasure)
                && Cities.IsFarFromHome(player, treasure, Farthest)
            )
                treasure.Back = server.Clock.Now;
    }

    /// <summary>
    /// Moves all small treasures around a player's city, including those that were taken. Treasures that were announced
    /// by mail stay.
    /// </summary>
    public void Renew(Player player)
    {
        foreach (var row in TreasuresOf(player).Where(static row => !IsGreat(row) && !row.Once).ToList())
            PlaceSomewhere(row);
    }

    /// <summary>Returns the small treasure closest to a player's city.</summary>
    /// <param name="item">The id of a daily treasure, or empty for any kind.</param>
    public Treasure? ClosestTo(Player player, string item)
    {
        if (Cities.HomeOf(player) is not var (x, y))
            return null;
        return TreasuresOf(player)
            .Where(row =>
                !IsGreat(row) && row.X > 0 && row.Back == 0 && (item.Length == 0 || IsKindOfItem(row.Kind, item))
            )
            .MinBy(row => Math.Abs(row.X - x) + Math.Abs(row.Y - y));
    }

    static bool IsKindOfItem(int kind, string item) =>
        kindsOfItems.TryGetValue(item, out var kinds)
        && Array.Exists(kinds, ofItem =>
            ofItem.Kind == kind || MasterLessons.IsMaster(ofItem.Kind) && MasterLessons.IsMaster(kind)
        );

    /// <summary>Returns the great treasure near a player's city, if they can take it.</summary>
    public Treasure? GreatFor(Player player) =>
        TreasuresOf(player).FirstOrDefault(row => IsGreat(row) && row.X > 0 && Refusal(player, row) is null);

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
            || PlaceFor(player, Great) is not var (x, y)
            || !pay()
        )
            return null;
        treasure.Kind = NextKind(treasure, player);
        treasure.Taken = "";
        treasure.Back = 0L;
        PutAt(treasure, x, y);
        return treasure;
    }

    /// <summary>Returns whether the player has taken as many great treasures of every sort as a day allows.</summary>
    public bool HasTakenAllGreat(Player player) =>
        GameTables.Get<BigTreasureDataConfig>().Rows.All(row => !CanAppear(row.ID) || HasEnough(player, row.ID));

    /// <summary>Returns the treasures that were placed around a player's city.</summary>
    IEnumerable<Treasure> TreasuresOf(Player player) => Rows.Where(row => row.Near == player.Uid);

    static bool IsTakenBy(Player player, Treasure treasure) => treasure.Taken.Split(',').Contains(player.Uid);

    IEnumerable<Treasure> Rows => Frontier.All(server.World, static piece => piece.Treasures);

    /// <param name="oldTreasures">The treasures that are already around the player's city.</param>
    void AddTreasures(Player player, IEnumerable<Treasure> oldTreasures)
    {
        MoveToNewHome(player, oldTreasures);
        // A world saved by an older version may lack some kinds of treasures, so add them.
        var oldSorts = oldTreasures
            .Where(static row => !row.Once)
            .Select(static row => SortOf(row.Kind, row.Level))
            .ToList();
        foreach (var (kind, level) in UsualTreasures)
            if (!oldSorts.Remove(SortOf(kind, level)))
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
        static (int, int) SortOf(int kind, int level)
        {
            if (level == Great)
                return (GreatTreasure, level);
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

    /// <summary>Returns whether a great treasure can appear yet. Some need a later era.</summary>
    bool CanAppear(int great) =>
        GameTables.Get<BigTreasureDataConfig>().Find(great) is { } row
        && GameTables.Get<BigTreasureConfig>().Find("TreasureType", row.TreasureType)?.RefreshEra
            <= Eras.Now(server.World);

    /// <summary>
    /// Places a treasure that an alliance has searched for. No other treasure replaces it when it has been taken.
    /// </summary>
    /// <returns>The treasure's place, or null if no free one has been found yet.</returns>
    public (int X, int Y)? PlaceOnce(Player player, int kind, int level)
    {
        var treasure = AddOnce(player, kind, level);
        PlaceSomewhere(treasure);
        return treasure.X > 0 ? (treasure.X, treasure.Y) : null;
    }

    /// <summary>
    /// Places a treasure that explorers have found near them. No other treasure replaces it when it has been taken. If
    /// a player leaves too many of a kind untouched, the oldest disappears.
    /// </summary>
    /// <returns>The treasure's place, or null if there is no free one within the range.</returns>
    public (int X, int Y)? PlaceOnce(Player player, int kind, int level, (int X, int Y) middle, int range)
    {
        if (FindFreePlace(player, 1, range, middle) is not var (x, y))
            return null;
        var earlierFinds = TreasuresOf(player).Where(row => row.Once && row.Kind == kind).ToList();
        if (earlierFinds.Count >= MostFinds)
            Remove(earlierFinds[0], 0);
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

    public Treasure? At(int x, int y) => server.World.Tiles.Row<Treasure>(Treasures, x, y);

    public static bool IsGreat(Treasure treasure) => treasure.Level == Great;

    /// <summary>
    /// Puts a treasure on free land that the player's armies can reach, or tries again later if there is none.
    /// </summary>
    void PlaceSomewhere(Treasure treasure)
    {
        var player = server.World.PlayerBy(treasure.Near);
        var place = player is null ? null : PlaceFor(player, treasure.Level);
        treasure.Taken = "";
        treasure.Back = place is null ? server.Clock.Now + RetrySeconds : 0L;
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
    (int X, int Y)? PlaceFor(Player player, int level) =>
        level == Great
            ? FindFreePlace(player, Farthest / 2, Farthest)
            : FindFreePlace(player, Nearest + 4 * (level - 1), Nearest + 6 * level);

    /// <summary>Returns a free place near the player's main city that their armies can reach, or null.</summary>
    /// <param name="nearest">The smallest distance from the centre of the search, in tiles.</param>
    /// <param name="farthest">The largest distance.</param>
    /// <param name="centre">The centre of the search, or null for the city.</param>
    public (int X, int Y)? FindFreePlace(Player player, int nearest, int farthest, (int X, int Y)? centre = null)
    {
        if (Cities.HomeOf(player) is not { } home)
            return null;
        var (centreX, centreY) = centre ?? home;
        var placesBehindDetours = new List<(int X, int Y)>();
        var routes = 0;
        for (var places = 0; places < MostPlaces; places++)
        {
            if (routes == MostRoutes || placesBehindDetours.Count == MostDetours)
                break;
            var angle = Random.Shared.NextDouble() * 2 * Math.PI;
            var distance = Random.Shared.Next(nearest, farthest + 1);
            var x = centreX + (int)(Math.Cos(angle) * distance);
            var y = centreY + (int)(Math.Sin(angle) * distance);
            // Skip places in the fog, because players can't select them.
            if (!IsFree(x, y) || !Fog.IsClear(server, player, x, y))
                continue;
            routes++;
            var route = server.Roads.FindWay(player, home, (x, y));
            if (route.Count is < 2 or > LongestRoute || route[^1] != (x, y))
                continue;
            // Prefer places without a long detour: the other bank of a river can be half an hour away.
            if (route.Zip(route.Skip(1), Distance).Sum() <= Detour * Distance(home, (x, y)))
                return (x, y);
            placesBehindDetours.Add((x, y));
        }
        return placesBehindDetours.Count > 0 ? placesBehindDetours[0] : null;

        static double Distance((int X, int Y) from, (int X, int Y) to) => double.Hypot(to.X - from.X, to.Y - from.Y);
    }

    /// <summary>Returns whether a tile and all tiles around it are free.</summary>
    public bool IsFree(int x, int y)
    {
        for (var nearX = x - 1; nearX <= x + 1; nearX++)
        for (var nearY = y - 1; nearY <= y + 1; nearY++)
            if (
                server.Places.Realm?.IsDry(nearX, nearY) == false
                || server.Places.ResourceAt(nearX, nearY).Kind != 0
                || Sites.IsTaken(server, nearX, nearY)
            )
                return false;
        return true;
    }

    // ---------- contents

    public static PlainRow? RowOf(Treasure treasure) =>
        IsGreat(treasure)
            ? GameTables.Get<BigTreasureDataConfig>().Find(treasure.Kind)
            : GameTables
                .Get<ResourcesBlockConfig>()
                .Rows.FirstOrDefault(row => row.ResType == treasure.Kind && row.ResLevel == treasure.Level);

    /// <summary>Returns what a battle report says about the treasure that an army fights for.</summary>
    public static BattlePrize PrizeOf(Treasure treasure)
    {
        var row = RowOf(treasure)!;
        return IsGreat(treasure)
            ? BattlePrize.Treasure(treasure, row.Int("Level"), $"BigTreasure_{row["TreasureType"]}")
            : BattlePrize.Treasure(treasure, row.Int("ResLevel"), PlayerNames.Key(row["Remark"]));
    }

    static bool HasNoGuard(int kind) =>
        GameTables
            .Get<DynamicResTypeConfig>()
            .Rows.Any(row => row.TypeBegin <= kind && kind <= row.TypeEnd && !row.HaveDefender);

    /// <summary>Returns the NPC army that guards a treasure, or null if there is none.</summary>
    public static PlainRow? GuardOf(Treasure treasure)
    {
        const int ofGreatTreasures = 60;
        if (RowOf(treasure) is not { } row || !IsGreat(treasure) && HasNoGuard(row.Int("ResType")))
            return null;
        PlainRow? guard = IsGreat(treasure)
            ? GameTables
                .Get<CityNpcRandomConfig>()
                .Rows.FirstOrDefault(guard => guard.Type == ofGreatTreasures && guard.Level == row.Int("Level"))
            : GameTables
                .Get<GridNpcRandomConfig>()
                .Rows.FirstOrDefault(guard => guard.Type == row.Int("ResType") && guard.Level == row.Int("ResLevel"));
        return guard is null ? null : GameTables.Get<NpcArmyConf>().Find(guard.Inner[0]["Config"]);
    }

    /// <summary>Returns how many players can have a share of a treasure.</summary>
    public static int SharesOf(Treasure treasure) => IsGreat(treasure) ? RowOf(treasure)?.Int("AwardCount") ?? 0 : 1;

    public static int TakenBy(Treasure treasure) =>
        treasure.Taken.Split(',', StringSplitOptions.RemoveEmptyEntries).Length;

    /// <summary>Returns the reason why a player can't take a treasure, as a text key, or null if they can.</summary>
    public static string? Refusal(Player player, Treasure treasure)
    {
        if (IsTakenBy(player, treasure))
            return "UI_BigTreasure_Had";
        if (!IsGreat(treasure))
            return TreasureGifts.Refusal(player, RowOf(treasure));
        if (!HasEnough(player, treasure.Kind))
            return null;
        return IsChoice(treasure) ? "city_migration_error_70" : "UI_BigTreasureNoAvailable1";
    }

    /// <summary>Returns whether the player has taken as many great treasures of this sort as a day allows.</summary>
    static bool HasEnough(Player player, int great)
    {
        var sort = SortOf(great);
        return sort == GreatTreasures.Choice
            ? player.Role.FltPosX != 0
            : player.Role.GetInt(counts[sort - 1]) >= GreatTreasures.MaxSharesPerDay(sort);
    }

    static int SortOf(int great) => GameTables.Get<BigTreasureDataConfig>().Find(great)!.CDType;

    static int SortOf(Treasure great) => SortOf(great.Kind);

    static bool IsChoice(Treasure great) => SortOf(great) == GreatTreasures.Choice;

    /// <summary>
    /// Returns the property that counts how many great treasures of this sort the player has taken today.
    /// </summary>
    static string CountOf(Treasure great) => counts[SortOf(great) - 1];

    static readonly string[] counts = ["TreasureRewardCount", "GTRewardCount", "TribeRewardCount", "PTRewardCount"];

    /// <summary>Gives a treasure to the army that has taken it.</summary>
    /// <returns>What the treasure contained, and what the report says about a lesson.</returns>
    public (List<Drop> Found, string Lesson) Open(Player player, Army army, Treasure treasure)
    {
        if (RowOf(treasure) is not { } row)
            return ([], "");
        var place = (X: treasure.X, Y: treasure.Y);
        var isGreat = IsGreat(treasure);
        treasure.Taken = treasure.Taken + player.Uid + ",";
        var given = GiveContents(player, army, treasure, row);
        var lesson = isGreat ? null : TreasureGifts.Teach(player, army, row);
        if (isGreat)
            CountGreatTreasure(player, treasure, row);
        var finders = treasure
            .Taken.Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(uid => server.World.PlayerBy(uid)?.Name ?? "")
            .ToList();
        if (finders.Count >= SharesOf(treasure))
            Remove(treasure, server.Clock.Now + (isGreat ? ServerDays.Seconds : RespawnSeconds));
        // The map shows how many shares are left, so send the treasure again.
        else
            MarkChanged(treasure);
        server.Events.Tell(player, GameEvent.TreasureTaken, isGreat ? 2 : 1);
        if (isGreat)
            Whereabouts.Tell(server, player, GameEvent.GreatTreasureTaken, place, row["TreasureType"]);
        else
            server.Events.Tell(player, GameEvent.SmallTreasureTaken, row["ResType"], row.Int("ResLevel"));
        if (server.Sessions.GetValueOrDefault(player) is { } session)
        {
            if (given.Count > 0)
                Rewards.Show(
                    session,
                    given,
                    isGreat ? DROP_SOURCE.DROP_SRC_TYPE_DYNAMIC_BIG_TREASURE : DROP_SOURCE.DROP_SRC_TYPE_DYNAMIC_RES
                );
            if (isGreat)
                SendGreatTreasure(session, row, finders);
            else
                SendSmallTreasure(session, row, place, lesson?.Pupil);
        }
        return (given, lesson?.Story ?? "");
    }

    List<Drop> GiveContents(Player player, Army army, Treasure treasure, PlainRow row)
    {
        var isGreat = IsGreat(treasure);
        var hours = GameTables.Get<GameConfig>().Find(DoubleTime.Setting)?.Value;
        var times = DoubleTime.IsNow(hours, server.Clock.LocalTime) ? 2 : 1;
        var drops = Rewards.Draw(row.Int(isGreat ? "DropID" : "dropID"));
        // Treasures of masters contain no goods, so don't use up one of the player's double contents for them.
        if (!isGreat && drops.Count > 0)
            times *= UseDoubleContents(player, DoubleGoods);
        drops = drops.ConvertAll(drop => drop with { Count = drop.Count * times });
        var given = Rewards.Give(player, drops.Where(static drop => !TreasureGifts.IsForHeroes(drop)));
        foreach (var gift in drops.Where(TreasureGifts.IsForHeroes))
        {
            TreasureGifts.Give(player, army, row, gift, server.Clock.Now);
            given.Add(gift);
        }
        return given;
    }

    /// <summary>
    /// Counts a great treasure towards what the player can take today, and adds points for the rankings of treasure
    /// hunters.
    /// </summary>
    static void CountGreatTreasure(Player player, Treasure treasure, PlainRow row)
    {
        if (IsChoice(treasure))
        {
            player.Role.FltPosX = treasure.X;
            player.Role.FltPosZ = treasure.Y;
        }
        else
            player.Role[CountOf(treasure)] = player.Role.GetInt(CountOf(treasure)) + 1;
        player.Role.TreUnitScore += row.Int("UnitScore");
        if (Alliances.Of(player) is { } alliance)
            alliance.TreasureScore += row.Int("GuildScore");
    }

    /// <summary>
    /// Returns the factor for the contents of a small treasure: 2 for the first ones that the player takes in a day,
    /// and then 1. Each call counts one treasure.
    /// </summary>
    /// <param name="count">The property that counts them: <see cref="DoubleGoods"/> or <see
    /// cref="DoubleLessons"/>.</param>
    public static int UseDoubleContents(Player player, string count)
    {
        var usedToday = player.Role.GetInt(count);
        if (usedToday >= DoubleTime.DoubledPerDay)
            return 1;
        player.Role[count] = usedToday + 1;
        return 2;
    }

    /// <summary>Removes a treasure from the map.</summary>
    /// <param name="nextAt">When another treasure replaces it. Ignored for treasures that are placed only once.</param>
    void Remove(Treasure treasure, long nextAt)
    {
        MarkChanged(treasure);
        if (treasure.Once)
        {
            treasure.Table.Remove(treasure);
            return;
        }
        treasure.X = 0;
        treasure.Y = 0;
        treasure.Back = nextAt;
        treasure.Kind = NextKind(treasure);
    }

    /// <param name="pupil">The hero whom the treasure's master has taught, or null.</param>
    static void SendSmallTreasure(Session session, PlainRow row, (int X, int Y) place, Hero? pupil) =>
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_DYNAMIC_RES_BATTLE_RESULT,
            new SmallTreasureFound
            {
                X = place.X,
                Y = place.Y,
                Kind = row.Int("ResType"),
                Level = row.Int("ResLevel"),
                Pupil = pupil?.Uid ?? "",
                PupilCard = pupil?.Config ?? "",
            }
        );

    static void SendGreatTreasure(Session session, PlainRow row, List<string> finders) =>
        session.Reply(
            BIG_TREASURE_SUBMSG.BIG_TREASURE_SUB_MSG_REWARD_TIPS,
            new GreatTreasureFound
            {
                Id = row.Int("ID"),
                Type = row.Int("TreasureType"),
                FinderCount = finders.Count,
                Finders = finders,
            }
        );
}
