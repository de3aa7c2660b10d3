using System.Diagnostics;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Treasures around the main city of each player. Each has a guard, and belongs to whoever comes first. After a while
/// another one appears somewhere else. Great treasures are shared by many players, and there is a new one each day.
/// </summary>
sealed class TreasureFeature(LocalServer server) : IFeature
{
    public const string Treasures = "treasure_rec";

    /// <summary>The property that counts today's treasures with double contents.</summary>
    public const string DoubleGoods = "DoubleSilverCount";

    /// <summary>The property that counts today's treasures with double experience.</summary>
    public const string DoubleLessons = "DoubleExpCount";

    // The place of the great treasure that the player has taken today, if it was one of those that exclude each other.
    public const string ChosenX = "fltPosX";
    public const string ChosenY = "fltPosZ";

    const int Great = 0;
    const int MostKnown = 10;
    const long RespawnSeconds = 7_200;
    const long RetrySeconds = 60;

    /// <summary>The smallest distance from the city, in tiles.</summary>
    const int Nearest = 8;

    /// <summary>The largest distance from the city, in tiles.</summary>
    const int Farthest = 36;

    /// <summary>The most points that a path to a treasure can have.</summary>
    const int LongestWay = 249;

    /// <summary>How many places are tried, because few are free among fields and woods.</summary>
    const int MostPlaces = 1000;

    /// <summary>How many paths are tried. It is far fewer than places, because finding a path takes long.</summary>
    const int MostWays = 30;

    /// <summary>A path this many times as long as the distance is a detour.</summary>
    const int Detour = 3;

    /// <summary>The number of places behind a detour that are tried in the hope of a better one.</summary>
    const int MostDetours = 8;

    /// <summary>The maximum number of treasures that are placed in a second.</summary>
    const int MostPerSecond = 60;

    /// <summary>
    /// The number of treasures that are placed in each second even if finding places takes long. The others follow
    /// later, so that nobody has to wait when many new players arrive at once.
    /// </summary>
    const int LeastPerSecond = 20;
    static readonly TimeSpan enough = TimeSpan.FromMilliseconds(20);

    /// <summary>The treasures around each city. The easy ones come first, and are placed closest to it.</summary>
    static IEnumerable<(int Kind, int Level)> UsualTreasures =>
        GameTables
            .Get("DailyWorldTreasure")
            .Rows.SelectMany(static row =>
                Enumerable.Range(0, row.Int("Num")).Select(i => lying[row["ItemID"]][i % lying[row["ItemID"]].Length])
            )
            .OrderBy(static treasure => treasure.Level)
            .Append((GreatTreasure, Great));
    static readonly Dictionary<string, (int Kind, int Level)[]> lying = new()
    {
        ["MapChest"] = [(139, 1), (139, 2), (139, 4), (139, 5)],
        ["MapCamp"] = [(140, 1), (140, 3)],
        ["MapSpring"] = [(171, 1)],
        ["MapDrill"] = [(172, 1), (172, 2)],
        ["MapMaster"] = [(MasterLessons.First, 1), (MasterLessons.First + 2, 2)],
    };
    const int GreatTreasure = 1;

    readonly HashSet<string> served = [];

    public void Register(Router router)
    {
        router.EverySecond(PlaceDueTreasures);
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => Follow(player, Near(player)));
    }

    void PlaceDueTreasures(long now)
    {
        // Without provinces there are no paths to a treasure either.
        if (server.Places.Realm is null)
            return;
        // Only after a start of the server can there be treasures from before, so later it needn't search for them.
        var known = served.Count == 0 ? Rows.ToLookup(static row => row.Text("near")) : null;
        foreach (var player in server.World.Players)
            if (player.Thing.Text("MainCityUID").Length > 0 && served.Add(player.Uid))
                AddTreasures(player, known?[player.Uid] ?? []);
        var begun = Stopwatch.GetTimestamp();
        var laid = 0;
        foreach (
            var row in Rows.Where(row => row.Long("back") is > 0 and var back && back <= now)
                .Take(MostPerSecond)
                .ToList()
        )
        {
            if (laid++ >= LeastPerSecond && Stopwatch.GetElapsedTime(begun) > enough)
                break;
            Hide(row);
        }
    }

    /// <summary>
    /// Moves treasures to the player's new home if they are too far from it. A great treasure stays if the player has
    /// already had their share: others can still take theirs, and the next day brings a new one.
    /// </summary>
    void Follow(Player player, IEnumerable<Row> near)
    {
        foreach (var row in near)
            if (
                row.Int("once") == 0
                && row.Int("x") > 0
                && !IsTakenBy(player, row)
                && Cities.IsFarFromHome(player, row, Farthest)
            )
                row["back"] = server.Clock.Now;
    }

    /// <summary>
    /// Moves all small treasures around a player's city, including those that were taken. Treasures that were announced
    /// by mail stay.
    /// </summary>
    public void Renew(Player player)
    {
        foreach (var row in Near(player).Where(static row => !IsGreat(row) && row.Int("once") == 0).ToList())
            Hide(row);
    }

    /// <summary>Returns the small treasure closest to a player's city, of one kind or of any.</summary>
    public Row? ClosestTo(Player player, string item) =>
        Cities.HomeOf(player) is not var (x, y)
            ? null
            : Near(player)
                .Where(row =>
                    !IsGreat(row)
                    && row.Int("x") > 0
                    && row.Long("back") == 0
                    && (item.Length == 0 || IsOf(item, row.Int("kind")))
                )
                .MinBy(row => Math.Abs(row.Int("x") - x) + Math.Abs(row.Int("y") - y));

    static bool IsOf(string item, int kind) =>
        lying.TryGetValue(item, out var kinds)
        && Array.Exists(kinds, one =>
            one.Kind == kind || MasterLessons.IsMaster(one.Kind) && MasterLessons.IsMaster(kind)
        );

    /// <summary>Returns the great treasure near a player's city, if they can take it.</summary>
    public Row? GreatFor(Player player) =>
        Near(player).FirstOrDefault(row => IsGreat(row) && row.Int("x") > 0 && Refusal(player, row) is null);

    /// <summary>
    /// Places another great treasure near a player's city instead of the one that they took. It is of a sort that they
    /// can still take today.
    /// </summary>
    /// <param name="pay">Called when there is a place for it. Returns false if the player can't pay.</param>
    /// <returns>Null if the player can't take any more today, there is no place, or they didn't pay.</returns>
    public Row? FindGreat(Player player, Func<bool> pay)
    {
        if (
            HasTakenAllGreat(player)
            || Near(player).FirstOrDefault(IsGreat) is not { } row
            || PlaceFor(player, Great) is not var (x, y)
            || !pay()
        )
            return null;
        (row["taken"], row["back"], row["kind"]) = ("", 0L, Next(row, player));
        Lay(row, x, y);
        return row;
    }

    /// <summary>Returns whether the player has taken as many great treasures of every sort as a day allows.</summary>
    public bool HasTakenAllGreat(Player player) =>
        GameTables
            .Get("BigTreasureData")
            .Rows.All(row => row.Int("ID") is var great && (!CanAppear(great) || HasEnough(player, great)));

    IEnumerable<Row> Near(Player player) => Rows.Where(row => row.Text("near") == player.Uid);

    static bool IsTakenBy(Player player, Row treasure) => treasure.Text("taken").Split(',').Contains(player.Uid);

    IEnumerable<Row> Rows => Frontier.All(server.World, Treasures);

    /// <param name="near">The treasures that are already around the player's city.</param>
    void AddTreasures(Player player, IEnumerable<Row> near)
    {
        Follow(player, near);
        // A world from an older version may lack some kinds, which are added now.
        var known = near.Where(static row => row.Int("once") == 0)
            .Select(static row => SortOf(row.Int("kind"), row.Int("level")))
            .ToList();
        foreach (var (kind, level) in UsualTreasures)
            if (!known.Remove(SortOf(kind, level)))
                Frontier.Add(
                    server.World,
                    Treasures,
                    ("kind", kind),
                    ("level", level),
                    ("near", player.Uid),
                    ("back", server.Clock.Now)
                );

        static (int, int) SortOf(int kind, int level) =>
            (
                level == Great ? GreatTreasure
                : MasterLessons.IsMaster(kind) ? MasterLessons.First
                : kind,
                level
            );
    }

    /// <summary>
    /// Returns the kind of the treasure that follows one that was taken. Masters and great treasures take turns.
    /// </summary>
    int Next(Row taken, Player? finder = null)
    {
        var kind = taken.Int("kind");
        var great = GameTables.Get("BigTreasureData").Rows.Count;
        return IsGreat(taken)
                ? Enumerable
                    .Range(kind, great)
                    .Select(next => next % great + 1)
                    .FirstOrDefault(next => CanAppear(next) && (finder is null || !HasEnough(finder, next)), kind)
            : !MasterLessons.IsMaster(kind) ? kind
            : kind == MasterLessons.Last ? MasterLessons.First
            : kind + 1;
    }

    /// <summary>Returns whether a great treasure can appear yet. Some need a later era.</summary>
    bool CanAppear(int great) =>
        GameTables.Get("BigTreasureData").Find("ID", great) is { } row
        && GameTables.Get("BigTreasure").Find("TreasureType", row["TreasureType"])?.Int("RefreshEra")
            <= Eras.Now(server.World);

    /// <summary>
    /// Places a treasure that an alliance has searched for. No other one follows when it has been taken.
    /// </summary>
    /// <returns>Its place, or null as long as there is none.</returns>
    public (int X, int Y)? PlaceOnce(Player player, int kind, int level)
    {
        var treasure = AddOnce(player, kind, level);
        Hide(treasure);
        return treasure.Int("x") > 0 ? (treasure.Int("x"), treasure.Int("y")) : null;
    }

    /// <summary>
    /// Does the same for a treasure that explorers have found near them. If a player leaves too many of a kind
    /// untouched, the oldest disappears.
    /// </summary>
    public (int X, int Y)? PlaceOnce(Player player, int kind, int level, (int X, int Y) middle, int range)
    {
        if (FreePlace(player, 1, range, middle) is not var (x, y))
            return null;
        var known = Near(player).Where(row => row.Int("once") == 1 && row.Int("kind") == kind).ToList();
        if (known.Count >= MostKnown)
            Vanish(known[0], 0);
        Lay(AddOnce(player, kind, level), x, y);
        return (x, y);
    }

    Row AddOnce(Player player, int kind, int level) =>
        Frontier.Add(server.World, Treasures, ("kind", kind), ("level", level), ("near", player.Uid), ("once", 1));

    // ---------- places

    public Row? At(int x, int y) => server.World.Tiles.Row(Treasures, x, y);

    public static bool IsGreat(Row treasure) => treasure.Int("level") == Great;

    /// <summary>Puts a treasure on free land that the player's armies can reach.</summary>
    void Hide(Row row)
    {
        var place = server.World.PlayerBy(row.Text("near")) is { } player ? PlaceFor(player, row.Int("level")) : null;
        (row["taken"], row["back"]) = ("", place is null ? server.Clock.Now + RetrySeconds : 0L);
        if (place is var (x, y))
            Lay(row, x, y);
    }

    public void Lay(Row row, int x, int y)
    {
        MarkChanged(row);
        (row["x"], row["y"]) = (x, y);
        MarkChanged(row);
    }

    void MarkChanged(Row row)
    {
        if (row.Int("x") > 0)
            server.Rules.Feature<MapFeature>().Changed.Add((row.Int("x"), row.Int("y")));
    }

    /// <summary>Returns a free place for a treasure. Better treasures are farther away.</summary>
    (int X, int Y)? PlaceFor(Player player, int level) =>
        level == Great
            ? FreePlace(player, Farthest / 2, Farthest)
            : FreePlace(player, Nearest + 4 * (level - 1), Nearest + 6 * level);

    /// <summary>Returns a free place near the player's main city that their armies can reach, or null.</summary>
    /// <param name="middle">The centre of the search, or null for the city.</param>
    public (int X, int Y)? FreePlace(Player player, int least, int most, (int X, int Y)? middle = null)
    {
        if (Cities.HomeOf(player) is not { } home)
            return null;
        var round = middle ?? home;
        var remote = new List<(int X, int Y)>();
        for (
            var (places, ways) = (0, 0);
            places < MostPlaces && ways < MostWays && remote.Count < MostDetours;
            places++
        )
        {
            var angle = Random.Shared.NextDouble() * 2 * Math.PI;
            var distance = Random.Shared.Next(least, most + 1);
            var x = round.X + (int)(Math.Cos(angle) * distance);
            var y = round.Y + (int)(Math.Sin(angle) * distance);
            // The player couldn't select a place in the fog.
            if (!IsFree(x, y) || !Fog.IsClear(server, player, x, y))
                continue;
            ways++;
            if (server.Roads.Way(player, home, (x, y)) is not { Count: > 1 and <= LongestWay } way || way[^1] != (x, y))
                continue;
            // The other bank of a river can be half an hour away.
            if (way.Zip(way.Skip(1), Distance).Sum() <= Detour * Distance(home, (x, y)))
                return (x, y);
            remote.Add((x, y));
        }
        return remote.Count > 0 ? remote[0] : null;

        static double Distance((int X, int Y) from, (int X, int Y) to) => double.Hypot(to.X - from.X, to.Y - from.Y);
    }

    /// <summary>Returns whether a tile and all tiles around it are free.</summary>
    public bool IsFree(int x, int y)
    {
        for (var dx = -1; dx <= 1; dx++)
        for (var dy = -1; dy <= 1; dy++)
        {
            var place = (X: x + dx, Y: y + dy);
            if (
                server.Places.Realm?.IsDry(place.X, place.Y) == false
                || server.Places.ResourceAt(place.X, place.Y).Kind != 0
                || Sites.IsTaken(server, place.X, place.Y)
            )
                return false;
        }
        return true;
    }

    // ---------- contents

    public static PlainRow? RowOf(Row treasure) =>
        IsGreat(treasure)
            ? GameTables.Get("BigTreasureData").Find("ID", treasure.Int("kind"))
            : GameTables
                .Get("ResourcesBlock")
                .Rows.FirstOrDefault(row =>
                    row.Int("ResType") == treasure.Int("kind") && row.Int("ResLevel") == treasure.Int("level")
                );

    /// <summary>Returns what an army fights for at a treasure.</summary>
    public static BattlePrize PrizeOf(Row treasure)
    {
        var row = RowOf(treasure)!;
        return IsGreat(treasure)
            ? BattlePrize.Treasure(treasure, row.Int("Level"), $"BigTreasure_{row["TreasureType"]}")
            : BattlePrize.Treasure(treasure, row.Int("ResLevel"), PlayerNames.Key(row["Remark"]));
    }

    static bool HasNoGuard(int kind) =>
        GameTables
            .Get("DynamicResType")
            .Rows.Any(row => row.Int("TypeBegin") <= kind && kind <= row.Int("TypeEnd") && !row.Bool("HaveDefender"));

    /// <summary>Returns the NPC army that guards a treasure, or null if there is none.</summary>
    public static PlainRow? GuardOf(Row treasure)
    {
        const int great = 60;
        if (RowOf(treasure) is not { } row || !IsGreat(treasure) && HasNoGuard(row.Int("ResType")))
            return null;
        var guard = IsGreat(treasure)
            ? GameTables
                .Get("city_npc_random")
                .Rows.FirstOrDefault(guard => guard.Int("Type") == great && guard.Int("Level") == row.Int("Level"))
            : GameTables
                .Get("grid_npc_random")
                .Rows.FirstOrDefault(guard =>
                    guard.Int("Type") == row.Int("ResType") && guard.Int("Level") == row.Int("ResLevel")
                );
        return guard is null ? null : GameTables.Get("npc_army_conf").Find("ID", guard.Inner[0]["Config"]);
    }

    /// <summary>Returns how many players can have a share of a treasure.</summary>
    public static int SharesOf(Row treasure) => IsGreat(treasure) ? RowOf(treasure)?.Int("AwardCount") ?? 0 : 1;

    public static int TakenBy(Row treasure) =>
        treasure.Text("taken").Split(',', StringSplitOptions.RemoveEmptyEntries).Length;

    /// <summary>Returns the reason why a player can't take a treasure, as a text key, or null if they can.</summary>
    public static string? Refusal(Player player, Row treasure) =>
        IsTakenBy(player, treasure) ? "UI_BigTreasure_Had"
        : !IsGreat(treasure) ? TreasureGifts.Refusal(player, RowOf(treasure))
        : !HasEnough(player, treasure.Int("kind")) ? null
        : IsChoice(treasure) ? "city_migration_error_70"
        : "UI_BigTreasureNoAvailable1";

    /// <summary>Returns whether the player has taken as many great treasures of this sort as a day allows.</summary>
    static bool HasEnough(Player player, int great) =>
        SortOf(great) is var sort && sort == GreatTreasures.Choice
            ? player.Thing.Int(ChosenX) != 0
            : player.Thing.Int(counts[sort - 1]) >= GreatTreasures.MostOfDay(sort);

    static int SortOf(int great) => GameTables.Get("BigTreasureData").Find("ID", great)!.Int("CDType");

    static int SortOf(Row great) => SortOf(great.Int("kind"));

    static bool IsChoice(Row great) => SortOf(great) == GreatTreasures.Choice;

    /// <summary>
    /// Returns the property that counts how many great treasures of this sort the player has taken today.
    /// </summary>
    static string CountOf(Row great) => counts[SortOf(great) - 1];

    static readonly string[] counts = ["TreasureRewardCount", "GTRewardCount", "TribeRewardCount", "PTRewardCount"];

    /// <returns>What the treasure contained, and what the report says about a lesson.</returns>
    public (List<Drop> Found, string Lesson) Open(Player player, Thing army, Row treasure)
    {
        if (RowOf(treasure) is not { } row)
            return ([], "");
        var x = treasure.Int("x");
        var y = treasure.Int("y");
        var great = IsGreat(treasure);
        treasure["taken"] = treasure.Text("taken") + player.Uid + ",";
        var times = DoubleTime.IsNow(
            GameTables.Get("GameConfig").Find("ID", DoubleTime.Setting)?["Value"],
            server.Clock.LocalTime
        )
            ? 2
            : 1;
        var drops = Rewards.Draw(row.Int(great ? "DropID" : "dropID"));
        // Masters have nothing to give, so the player's double contents are kept for other treasures.
        if (!great && drops.Count > 0)
            times *= Times(player, DoubleGoods);
        drops = drops.ConvertAll(drop => drop with { Count = drop.Count * times });
        var given = Rewards.Give(player, drops.Where(static drop => !TreasureGifts.IsForHeroes(drop)));
        foreach (var gift in drops.Where(TreasureGifts.IsForHeroes))
        {
            TreasureGifts.Give(player, army, row, gift, server.Clock.Now);
            given.Add(gift);
        }
        var lesson = great ? null : TreasureGifts.Teach(player, army, row);
        if (great && IsChoice(treasure))
            (player.Thing[ChosenX], player.Thing[ChosenY]) = (x, y);
        else if (great)
            player.Thing[CountOf(treasure)] = player.Thing.Int(CountOf(treasure)) + 1;
        if (great)
            AddScore(player, row);
        var finders = treasure
            .Text("taken")
            .Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(uid => server.World.PlayerBy(uid)?.Name ?? "")
            .ToList();
        if (finders.Count >= SharesOf(treasure))
            Vanish(treasure, server.Clock.Now + (great ? ServerDays.Seconds : RespawnSeconds));
        // The map shows how many shares are left.
        else
            MarkChanged(treasure);
        server.Events.Tell(player, GameEvent.TreasureTaken, great ? 2 : 1);
        if (great)
            Whereabouts.Tell(server, player, GameEvent.GreatTreasureTaken, (x, y), row["TreasureType"]);
        else
            server.Events.Tell(player, GameEvent.SmallTreasureTaken, row["ResType"], row.Int("ResLevel"));
        if (server.Sessions.GetValueOrDefault(player) is { } session)
            Tell(session, lesson?.Pupil, (x, y), row, given, great ? finders : null);
        return (given, lesson?.Story ?? "");
    }

    /// <summary>Adds points for the rankings of treasure hunters.</summary>
    static void AddScore(Player player, PlainRow row)
    {
        player.Thing["Tre_UnitScore"] = player.Thing.Int("Tre_UnitScore") + row.Int("UnitScore");
        if (Alliances.Of(player) is { } alliance)
            alliance["treasure score"] = alliance.Int("treasure score") + row.Int("GuildScore");
    }

    /// <summary>Returns 2 for the first small treasures of a day, and then 1. Each call counts.</summary>
    public static int Times(Player player, string count)
    {
        if (player.Thing.Int(count) is var before && before >= DoubleTime.FirstOfDay)
            return 1;
        player.Thing[count] = before + 1;
        return 2;
    }

    void Vanish(Row treasure, long back)
    {
        MarkChanged(treasure);
        if (treasure.Int("once") == 1)
            treasure.Table.Remove(treasure);
        else
            (treasure["x"], treasure["y"], treasure["back"], treasure["kind"]) = (0, 0, back, Next(treasure));
    }

    /// <summary>
    /// Shows what the treasure contained, and then its place or, for a great one, everybody who had a share.
    /// </summary>
    /// <param name="pupil">The hero who learned something there, or null.</param>
    static void Tell(
        Session session,
        Thing? pupil,
        (int X, int Y) place,
        PlainRow row,
        IReadOnlyCollection<Drop> given,
        List<string>? finders
    )
    {
        const int small = 1;
        const int great = 2;
        const int shown = 1;
        if (given.Count > 0)
            Rewards.Show(session, given, finders is null ? small : great);
        if (finders is null)
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_DYNAMIC_RES_BATTLE_RESULT,
                shown,
                place.X,
                place.Y,
                row.Int("ResType"),
                row.Int("ResLevel"),
                pupil?.Uid ?? "",
                pupil?.Text("Config") ?? ""
            );
        else
            session.Reply(
                BIG_TREASURE_SUBMSG.BIG_TREASURE_SUB_MSG_REWARD_TIPS,
                [
                    row.Int("ID"),
                    row.Int("TreasureType"),
                    finders.Count,
                    finders.Count,
                    .. finders.Select(static name => new WideText(name)),
                ]
            );
    }
}
