using Common;
using Server.World;

namespace Server.Features;

// The contents of treasures, their guards, and the players who can take them.
partial class TreasureFeature
{
    static BigTreasureDataConfig? GreatConfigOf(Treasure treasure) =>
        GameTables.Get<BigTreasureDataConfig>().Find(treasure.Kind);

    static ResourcesBlockConfig? SmallConfigOf(Treasure treasure) => Fields.FindRow(treasure.Kind, treasure.Level);

    /// <summary>Returns the type of a great treasure, as in the table "BigTreasureType".</summary>
    public static int TypeOf(Treasure greatTreasure) => GreatConfigOf(greatTreasure)!.TreasureType;

    /// <summary>Returns what a battle report says about the treasure that an army fights for.</summary>
    public static BattlePrize PrizeOf(Treasure treasure)
    {
        if (IsGreat(treasure))
        {
            var great = GreatConfigOf(treasure)!;
            return BattlePrize.Treasure(treasure, great.Level, $"BigTreasure_{great.TreasureType}");
        }
        var small = SmallConfigOf(treasure)!;
        return BattlePrize.Treasure(treasure, small.ResLevel, PlayerNames.Key(small.Remark));
    }

    // ---------- guards

    /// <summary>Returns the game's army that guards a treasure, or null if there is none.</summary>
    public static NpcArmyConf? GuardOf(Treasure treasure)
    {
        if (IsGreat(treasure))
            return GreatConfigOf(treasure) is { } great ? FindGuard(great.Level) : null;
        return SmallConfigOf(treasure) is { } small && HasGuard(small.ResType) ? Fields.GuardOf(small) : null;
    }

    /// <summary>
    /// Returns the army that guards great treasures of this level. The robbers in old keeps and towers have the same
    /// armies.
    /// </summary>
    public static NpcArmyConf? FindGuard(int level)
    {
        const int guardType = (int)CityType.CONF_CITY_TYPE_BIG_TREASURE;
        var guard = GameTables
            .Get<CityNpcRandomConfig>()
            .Rows.FirstOrDefault(row => row.Type == guardType && row.Level == level);
        return guard is null ? null : GameTables.Get<NpcArmyConf>().Find(guard.Inner[0]["Config"]);
    }

    static bool HasGuard(int kind) =>
        GameTables
            .Get<DynamicResTypeConfig>()
            .Rows.All(row => kind < row.TypeBegin || row.TypeEnd < kind || row.HaveDefender);

    // ---------- shares

    /// <summary>Returns how many players can have a share of a treasure.</summary>
    public static int SharesOf(Treasure treasure) => IsGreat(treasure) ? GreatConfigOf(treasure)?.AwardCount ?? 0 : 1;

    /// <summary>Returns how many players have taken their share of a treasure.</summary>
    public static int CountFinders(Treasure treasure) => FindersOf(treasure).Length;

    /// <summary>Returns the uids of the players who have taken their share of a treasure.</summary>
    static string[] FindersOf(Treasure treasure) => treasure.Taken.Split(',', StringSplitOptions.RemoveEmptyEntries);

    static bool IsTakenBy(Player player, Treasure treasure) => FindersOf(treasure).Contains(player.Uid);

    /// <summary>Returns the reason why a player can't take a treasure, as a text key, or null if they can.</summary>
    public static string? Refusal(Player player, Treasure treasure)
    {
        if (IsTakenBy(player, treasure))
            return "UI_BigTreasure_Had";
        if (!IsGreat(treasure))
            return SmallConfigOf(treasure) is { } small ? TreasureGifts.Refusal(player, small) : null;
        if (!HasEnough(player, treasure.Kind))
            return null;
        return SortOf(treasure.Kind) == GreatTreasures.OnePerDay
            ? "city_migration_error_70" // "You have already chosen another one."
            : GreatTreasures.NoSharesLeft;
    }

    /// <summary>Returns whether the player has taken as many great treasures of this sort as a day allows.</summary>
    /// <param name="greatKind">The id of a great treasure.</param>
    static bool HasEnough(Player player, int greatKind)
    {
        var sort = SortOf(greatKind);
        // For this sort, the player's data has no counter, but the place of the treasure that they have taken today.
        if (sort == GreatTreasures.OnePerDay)
            return player.Role.FltPosX != 0;
        return player.Role.GetInt(GreatTreasures.Counters[sort - 1]) >= GreatTreasures.MaxSharesPerDay(sort);
    }

    /// <summary>Returns the sort of a great treasure. Each sort has its own limit per day.</summary>
    static int SortOf(int greatKind) => GameTables.Get<BigTreasureDataConfig>().Find(greatKind)!.CDType;

    /// <summary>
    /// Counts a great treasure towards what the player can take today, and adds points for the rankings of treasure
    /// hunters.
    /// </summary>
    static void CountGreatTreasure(Player player, Treasure treasure, BigTreasureDataConfig config)
    {
        var role = player.Role;
        if (config.CDType == GreatTreasures.OnePerDay)
        {
            role.FltPosX = treasure.X;
            role.FltPosZ = treasure.Y;
        }
        else
        {
            var counter = GreatTreasures.Counters[config.CDType - 1];
            role[counter] = role.GetInt(counter) + 1;
        }
        role.TreUnitScore += config.UnitScore;
        if (Alliances.Of(player) is { } alliance)
            alliance.TreasureScore += config.GuildScore;
    }

    /// <summary>Removes a treasure from the map.</summary>
    /// <param name="nextTime">The time at which another treasure replaces this one. Ignored for treasures that are
    /// placed only once.</param>
    void Remove(Treasure treasure, long nextTime)
    {
        MarkChanged(treasure);
        if (treasure.Once)
        {
            treasure.Table.Remove(treasure);
            return;
        }
        treasure.X = 0;
        treasure.Y = 0;
        treasure.Back = nextTime;
        treasure.Kind = NextKind(treasure);
    }

    // ---------- taking treasures

    /// <summary>Gives a treasure to the army that has taken it.</summary>
    /// <returns>The contents of the treasure, and the text about a lesson for the report.</returns>
    public (List<Drop> Found, string Lesson) Open(Player player, Army army, Treasure treasure)
    {
        if (IsGreat(treasure))
            return (GreatConfigOf(treasure) is { } great ? OpenGreat(player, army, treasure, great) : [], Lesson: "");
        return SmallConfigOf(treasure) is { } small
            ? OpenSmall(player, army, treasure, small)
            : (Found: [], Lesson: "");
    }

    List<Drop> OpenGreat(Player player, Army army, Treasure treasure, BigTreasureDataConfig config)
    {
        var place = (treasure.X, treasure.Y);
        treasure.Taken += $"{player.Uid},";
        var given = GiveContents(player, army, treasure, Rewards.Draw(config.DropID));
        CountGreatTreasure(player, treasure, config);
        var finders = FindersOf(treasure).Select(uid => server.World.PlayerBy(uid)?.Name ?? "").ToList();
        if (finders.Count >= config.AwardCount)
            Remove(treasure, server.Clock.Now + ServerDays.Seconds);
        // The treasure's window shows how many shares are left, so send the treasure again.
        else
            MarkChanged(treasure);
        server.Events.Tell(player, GameEvent.TreasureTaken, (int)TreasureSize.Great);
        RegionalEvents.Tell(server, player, GameEvent.GreatTreasureTaken, place, $"{config.TreasureType}");
        if (server.Sessions.GetValueOrDefault(player) is not { } session)
            return given;
        if (given.Count > 0)
            Rewards.Show(session, given, DROP_SOURCE.DROP_SRC_TYPE_DYNAMIC_BIG_TREASURE);
        session.Reply(
            BIG_TREASURE_SUBMSG.BIG_TREASURE_SUB_MSG_REWARD_TIPS,
            new GreatTreasureFound
            {
                Id = config.ID,
                Type = config.TreasureType,
                Finders = finders,
            }
        );
        return given;
    }

    (List<Drop> Found, string Lesson) OpenSmall(
        Player player,
        Army army,
        Treasure treasure,
        ResourcesBlockConfig config
    )
    {
        var place = (treasure.X, treasure.Y);
        treasure.Taken += $"{player.Uid},";
        var given = GiveContents(player, army, treasure, Rewards.Draw(config.DropID));
        var lesson = TreasureGifts.Teach(player, army, config);
        Remove(treasure, server.Clock.Now + RespawnSeconds);
        server.Events.Tell(player, GameEvent.TreasureTaken, (int)TreasureSize.Small);
        server.Events.Tell(player, GameEvent.SmallTreasureTaken, config.ResType, config.ResLevel);
        if (server.Sessions.GetValueOrDefault(player) is { } session)
        {
            if (given.Count > 0)
                Rewards.Show(session, given, DROP_SOURCE.DROP_SRC_TYPE_DYNAMIC_RES);
            SendSmallTreasure(session, config, place, lesson?.Pupil);
        }
        return (given, lesson?.Story ?? "");
    }

    /// <param name="pupil">The hero whom the treasure's master has taught, or null.</param>
    static void SendSmallTreasure(Session session, ResourcesBlockConfig config, (int X, int Y) place, Hero? pupil) =>
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_DYNAMIC_RES_BATTLE_RESULT,
            new SmallTreasureFound
            {
                X = place.X,
                Y = place.Y,
                Kind = config.ResType,
                Level = config.ResLevel,
                Pupil = pupil?.Uid ?? "",
                PupilCard = pupil?.Config ?? "",
            }
        );

    List<Drop> GiveContents(Player player, Army army, Treasure treasure, List<Drop> contents)
    {
        var hours = GameTables.Get<GameConfig>().Find(DoubleTime.Setting)?.Value;
        var factor = DoubleTime.IsNow(hours, server.Clock.LocalTime) ? 2 : 1;
        // Treasures of masters contain no goods, so don't use up one of the player's double contents for them.
        if (!IsGreat(treasure) && contents.Count > 0)
            factor *= UseDoubleContents(player);
        var drops = contents.ConvertAll(drop => drop with { Count = drop.Count * factor });
        var given = Rewards.Give(player, drops.Where(static drop => !drop.Kind.IsForHeroes()));
        foreach (var gift in drops.Where(static drop => drop.Kind.IsForHeroes()))
        {
            TreasureGifts.Give(player, army, treasure, gift, server.Clock.Now);
            given.Add(gift);
        }
        return given;
    }

    /// <summary>
    /// Returns the factor for the contents of a small treasure: 2 for the first ones that the player takes in a day,
    /// and then 1. Each call counts one treasure.
    /// </summary>
    static int UseDoubleContents(Player player)
    {
        if (player.Role.DoubleSilverCount >= SmallTreasures.DoubledPerDay)
            return 1;
        player.Role.DoubleSilverCount += 1;
        return 2;
    }

    /// <summary>
    /// Returns the factor for the experience of a fight for a small treasure: 2 for the first ones that the player
    /// takes in a day, and then 1. Each call counts one treasure.
    /// </summary>
    public static int UseDoubleExperience(Player player)
    {
        if (player.Role.DoubleExpCount >= SmallTreasures.DoubledPerDay)
            return 1;
        player.Role.DoubleExpCount += 1;
        return 2;
    }
}
