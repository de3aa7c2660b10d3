using Common;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

public sealed partial class Lord
{
    const int MayFight = 1 << (int)TileState.GRID_STATUS_BATTLE;
    const int MayCollect = 1 << (int)TileState.GRID_STATUS_COLLECT;
    const int MayTrain = 1 << (int)TileState.GRID_STATUS_TRAIN;
    const int MaySearch = 1 << (int)TileState.GRID_STATUS_SEARCH;

    /// <summary>Returns what the lord's armies may do on a tile, as the server tells a player who taps it.</summary>
    int ActionsAt(int x, int y)
    {
        Ask(MapOrders.CS_SUB_MSG_QUERY_GRID, new MapPoint { X = x, Y = y });
        return State.Answer<TileDetails>(MapAnswers.SC_SUB_MSG_GRID_INFO)?.Actions ?? 0;
    }

    bool March(KnownThing army, MarchType purpose, int x, int y, int rounds = 0) =>
        Do(MapOrders.CS_SUB_MSG_MARCH, TestOrders.March(Uid(army), purpose, x, y, rounds: rounds));

    /// <summary>Attacks another lord's city, if the lord's land reaches so far and an army is ready.</summary>
    public void Raid()
    {
        const int firstDay = 4;
        if (!HasTime || DidToday() || Diary.Day < firstDay)
            return;
        NoteToday();
        foreach (var other in OtherNames)
        {
            Ask(CS_SUBMSG_PLAYER.C_S_NOTICE_QUERY, Wide(other));
            if (State.Answer<PlayerProfile>(SC_SUBMSG_PLAYER.S_C_NOTICE_QUERY) is not { } profile)
                continue;
            if ((ActionsAt(profile.X, profile.Y) & MayFight) == 0 || ReadyArmy() is not { } army)
                continue;
            March(army, MarchType.PURPOSE_TYPE_FIGHT, profile.X, profile.Y);
            return;
        }
    }

    /// <summary>
    /// Once a day, sends an army to search for hidden things, to collect on a field, or to train there.
    /// </summary>
    public void SendToWork()
    {
        if (!HasTime || DidToday() || ReadyArmy() is not { } army)
            return;
        NoteToday();
        if (Diary.Day % 3 == 0)
            SearchNearby(army);
        else
            WorkOnField(army, prefersToCollect: Diary.Day % 3 == 1);
    }

    void SearchNearby(KnownThing army)
    {
        for (var away = 2; away < 12; away++)
        {
            var (x, y) = (Home.X + away, Home.Y + away);
            if ((ActionsAt(x, y) & MaySearch) == 0)
                continue;
            March(army, MarchType.PURPOSE_TYPE_SEARCH, x, y);
            return;
        }
    }

    /// <summary>Lets an army collect or train on one of the lord's best fields.</summary>
    void WorkOnField(KnownThing army, bool prefersToCollect)
    {
        var bestFields = Role.Table("player_grid_rec").OrderByDescending(static field => field.Int("level")).Take(3);
        foreach (var field in bestFields.ToList())
        {
            var (x, y) = (field.Int("x"), field.Int("y"));
            var actions = ActionsAt(x, y);
            bool hasLeft;
            if (prefersToCollect && (actions & MayCollect) != 0)
                hasLeft = March(army, MarchType.PURPOSE_TYPE_COLLECT, x, y);
            else
                hasLeft = (actions & MayTrain) != 0 && March(army, MarchType.PURPOSE_TYPE_TRAIN, x, y, rounds: 3);
            if (hasLeft)
                return;
        }
    }

    /// <summary>Attacks chests, camps and robbers near the city, as the map shows them.</summary>
    public void Hunt()
    {
        ResType[] finds = [ResType.RESOURCE_TYPE_ROBBERS, ResType.RESOURCE_TYPE_PRECIOUS];
        CityType[] robbers =
        [
            CityType.CONF_CITY_TYPE_WILD_BUILDING_HSHYD,
            CityType.CONF_CITY_TYPE_WILD_BUILDING_Shitoucity,
        ];
        if (!HasTime || DidToday())
            return;
        NoteToday();
        var (x, y) = Home;
        var map = LookAt(new(x - Sight, y - Sight, x + Sight, y + Sight));
        var treasures = map
            .Treasures.Where(treasure => finds.Contains((ResType)treasure.Kind))
            .Select(static found => found.Tile);
        var keeps = map
            .Estates.Where(estate => robbers.Contains(estate.Kind))
            .Select(static keep => keep.Tile)
            .ToHashSet();
        foreach (var tile in treasures.Concat(keeps))
        {
            if (!HasTime)
                return;
            var (atX, atY) = PackedTile.Unpack(tile);
            if (keeps.Contains(tile))
                Ask(MapOrders.CS_SUB_MSG_WILD_OCCUPATION, new MapPoint { X = atX, Y = atY });
            if ((ActionsAt(atX, atY) & MayFight) == 0)
                continue;
            if (ReadyArmy() is not { } army)
                return;
            March(army, MarchType.PURPOSE_TYPE_FIGHT, atX, atY);
        }
    }

    /// <summary>Asks the server what is in a part of the map, and returns the answer.</summary>
    MapGrids LookAt(MapRectangle part)
    {
        Ask(new Order(CLIENT_CUSTOMMSG_NEW_MAP_GRIDS), AskForGrids.In(part));
        var answer = State.Answer(new Answer(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS, part.First));
        return MapGrids.Read(new ReceivedValues([part.First, .. answer]));
    }

    // ---------- other towns

    /// <summary>
    /// Attacks a small town near the lord's city, once a day at most. If the lord conquers it, it becomes an outpost.
    /// </summary>
    public void TakeTown()
    {
        const int firstDay = 6;
        if (!HasTime || DidToday() || Diary.Day < firstDay || server.Places.Realm is not { } realm)
            return;
        NoteToday();
        if (Role.Table("city_rec_extra").Count > 0)
            RuleOutposts();
        if (Role.Int("ExtraCityCount") >= Role.Int("ExtraCityMaxCounts"))
            return;
        var nearbyAreas = new List<int>();
        var neighbours = new List<int>();
        realm.GetNeighbours(realm.AreaAt(Home.X, Home.Y), nearbyAreas);
        foreach (var area in nearbyAreas.ToList())
        {
            realm.GetNeighbours(area, neighbours);
            nearbyAreas.AddRange(neighbours);
        }
        foreach (var area in nearbyAreas.Distinct().Where(area => IsSmallTown((CityType)realm.KindOf(area))))
        {
            var (x, y) = realm.CentreOf(area);
            if ((ActionsAt(x, y) & MayFight) == 0 || ReadyArmy() is not { } army)
                continue;
            March(army, MarchType.PURPOSE_TYPE_FIGHT, x, y);
            return;
        }
        Diary.NoteObstacle("no town within reach");

        static bool IsSmallTown(CityType kind) =>
            kind is >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_C_2;
    }

    /// <summary>
    /// Gives an outpost up, keeps it after all, makes it a branch city, and makes that an outpost again.
    /// </summary>
    void RuleOutposts()
    {
        var outpost = Role.Table("city_rec_extra")[0];
        var uid = outpost.Text("city uid");
        var place = new MapPoint { X = outpost.Int("x"), Y = outpost.Int("y") };
        Do(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_QUERY, place);
        Do(MapOrders.CS_SUB_MSG_DROP_CITY, place);
        Do(MapOrders.CS_SUB_MSG_CANCEL_DROP_CITY, place);
        Do(C2S_RECRUIT_SUB.C2S_SUB_MSG_DEL_RECRUIT, uid);
        if (
            !Do(
                C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1,
                new ChangeCityKind { Change = CITYCORFLAG.FUSHUTOSUB, City = uid }
            )
        )
            return;
        Do(
            C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1,
            new ChangeCityKind { Change = CITYCORFLAG.SUBTOFUSHU, City = uid }
        );
    }

    /// <summary>Whether none of the lord's armies is away. Otherwise the city can't move.</summary>
    bool AllAreHome => LedArmies.All(IsIdle);

    /// <summary>Moves the city to the ruins while they are open, in eras that have ruins.</summary>
    public void EnterRuins()
    {
        if (!HasTime || Role.Int("IsInRuins") == 1 || !AllAreHome || !AreRuinsOpen)
            return;
        Ask(CS_Award.CS_SUB_MSG_QUERY_DATA);
        var era = State.Answer<EraStatus>(SC_SUB_Info.SC_SUB_MSG_QUERY_DATA)!.Era;
        if (Table("EraRegion").Find("Era", era)?.List("Region") is not { Length: > 0 } provinces)
            return;
        if (server.Places.Realm is not { } realm)
            return;
        var towns = Enumerable
            .Range(1, AreaGrid.Count)
            .Where(area =>
                AreaGrid.Exists(area)
                && RuinsHours.CanCityMoveTo(realm.KindOf(area))
                && provinces.Contains($"{realm.ProvinceOf(area)}")
            );
        // Go to another town each day.
        foreach (var (x, y) in towns.Skip(Diary.Day).Take(1).Select(realm.CentreOf))
            Do(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS, new MapPoint { X = x, Y = y });
    }

    bool AreRuinsOpen
    {
        get
        {
            var secondOfDay = (long)LocalTime.TimeOfDay.TotalSeconds;
            return RuinsHours.At(SettingText(RuinsHours.Setting), secondOfDay, out _) == RuinsPhase.Open;
        }
    }

    DateTime LocalTime => DateTimeOffset.FromUnixTimeSeconds(Now).ToLocalTime().DateTime;

    static string SettingText(string key) => Table("GameConfig").Find("ID", key)!["Value"];

    /// <summary>
    /// Sails to the island while it is open. If the lord has already sailed there on this day, goes home again.
    /// </summary>
    public void SailToIsland()
    {
        var island = IslandHours.At(SettingText(IslandHours.Setting), LocalTime, out _);
        if (!HasTime || island != ServerMsgDefine.ISLAND_MSG.IsLandSurviveState.IS_ENTER)
            return;
        if (DidToday())
            Do(IslandOrders.CS_IS_SUB_MSG_GIVE_UP);
        else if (AllAreHome && Do(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE))
            NoteToday();
    }

    /// <summary>
    /// Tries to move the city: to a town nearby, and if that is refused to another place in its province. Then also
    /// chooses a province, as players do who have lost their city.
    /// </summary>
    void MoveCity()
    {
        if (server.Places.Realm is not { } realm)
            return;
        // The city can't move while armies are away, so try again later.
        if (!AllAreHome)
        {
            triedThings--;
            return;
        }
        var neighbours = new List<int>();
        realm.GetNeighbours(realm.AreaAt(Home.X, Home.Y), neighbours);
        if (
            neighbours.Select(realm.CentreOf).LastOrDefault(town => IsTown(server.Places.KindAt(town.X, town.Y)))
                is { X: > 0 } free
            && !Do(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = free.X, Y = free.Y })
        )
            Do(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN);
        Do(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_SETTINGS1, server.Places.AreaAt(Home.X, Home.Y).Province);
        // The land around the city is different now.
        nearbyLand = null;

        // Only the two smallest kinds of cities have room for a player's city.
        static bool IsTown(int kind) => kind is AreaKind.SmallestCity or AreaKind.SmallestCity + 1;
    }
}
