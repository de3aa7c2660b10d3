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
        if (!HasTime || DidToday() || Diary.Day < 4)
            return;
        NoteToday();
        foreach (var friend in Friends)
        {
            Ask(CS_SUBMSG_PLAYER.C_S_NOTICE_QUERY, Wide(friend));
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
        var work = Diary.Day % 3;
        if (work == 0)
        {
            for (var step = 2; step < 12; step++)
                if ((ActionsAt(Home.X + step, Home.Y + step) & MaySearch) != 0)
                {
                    March(army, MarchType.PURPOSE_TYPE_SEARCH, Home.X + step, Home.Y + step);
                    return;
                }
            return;
        }
        foreach (
            var field in Role.Table("player_grid_rec")
                .OrderByDescending(static field => field.Int("level"))
                .Take(3)
                .ToList()
        )
        {
            var x = field.Int("x");
            var y = field.Int("y");
            var actions = ActionsAt(x, y);
            if (
                work == 1 && (actions & MayCollect) != 0
                    ? March(army, MarchType.PURPOSE_TYPE_COLLECT, x, y)
                    : (actions & MayTrain) != 0 && March(army, MarchType.PURPOSE_TYPE_TRAIN, x, y, rounds: 3)
            )
                return;
        }
    }

    /// <summary>Attacks chests, camps and robbers near the city, as the map shows them.</summary>
    public void Hunt()
    {
        const int sight = 30;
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
        var map = LookAt(new(x - sight, y - sight, x + sight, y + sight));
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

    // ---------- the arena

    public void Arena()
    {
        const int signedUp = (int)BattleState.SignedUp;
        if (!HasTime)
            return;
        if (Role.Int("ArenaTodayStatus") < signedUp && Role.Int("ArenaTomorrowStatus") < signedUp)
        {
            if (
                DidToday()
                || LedArmies.FirstOrDefault(static army =>
                    army.Int("TotalCount") >= army.Int("SoldierCountMax") && army.Int("TotalCount") > 0
                )
                    is not { } army
            )
                return;
            NoteToday();
            Do(ArenaOrders.CS_ARENA_USER_REGISTER, new SignUpForArena { Armies = [Uid(army)] });
            return;
        }
        const SC_ARENA_USER lists = SC_ARENA_USER.SC_ARENA_USER_JOIN;
        Ask(ArenaOrders.CS_ARENA_USER_JOIN);
        // While the arena is closed, the answer is an ArenaClosed, which begins with 1.
        if (
            State.Answer(lists) is not [0, ..]
            || State.Answer<ArenaLists>(lists) is not { Opponents: [var opponent, ..], Armies: [var own, ..] }
        )
            return;
        if (!Do(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = opponent.Id, Army = own.Id }))
            return;
        Ask(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_LIST, new AskArenaReports { Count = 10 });
        var reports = State.Answer<ArenaReportList>(SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_LIST)?.Reports;
        if (reports is [var report, ..])
            Ask(
                ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_INFO,
                new AskArenaFight
                {
                    Source = 0,
                    FightId = report.FightId,
                    Sharer = Role.Text("Uid"),
                }
            );
    }

    /// <summary>
    /// Takes the prizes of the arena and the ruins, spends the points from the arena and from battles, and asks for a
    /// higher rank.
    /// </summary>
    public void SpendGlory()
    {
        if (!HasTime || DidToday())
            return;
        NoteToday();
        Do(ArenaOrders.CS_ARENA_GET_REWARD);
        Do(CS_SUB_MSG_RUINS.CS_SUB_MSG_OBTAIN_TODAY_TASK_REWARD);
        foreach (
            var (shop, goods, places) in new (ShopType, string, string)[]
            {
                (ShopType.SHOP_TYPE_EXPLOIT, "ShopExploit", "ExploitShopRec"),
                (ShopType.SHOP_TYPE_ARENA, "ShopArena", "ArenaShopRec"),
            }
        )
        foreach (var place in Role.Table(places).Where(static place => place.Int("state") == 0).ToList())
            if (
                Table(goods).Find("ID", place.Int("index")) is { } offer
                && offer["CostRes"].Split(':') is var cost
                && Held(cost[1]) >= long.Parse(cost[2])
            )
                Do(ShopOrders.C2S_SUB_MSG_SHOP_BUY, new BuyShopGoods { Shop = shop, Goods = offer.Int("Index") });
        if (
            Table("ConquerShop")
                .Rows.LastOrDefault(offer =>
                    offer.Int("CSType") == 0 && Role.Int("CurAtkCityValue") >= offer.Int("NeedAmount")
                ) is
            { } won
        )
            Do(CLIENT_CUSTOMMSG_ASK_CSSHOP_BUY, won.Int("ID"));
        Do(
            NobilityOrders.CS_NOBILITY_MSG_HONOUR_PROMOTE,
            NobilityNeeds.NextHonour(Role.Int("PlayerNobility"), Role.Int("HonourNobility"))
        );
        Do(
            NobilityOrders.CS_NOBILITY_MSG_PROMOTE,
            Math.Max((int)GameSetting(NobilityNeeds.FirstRankSetting), Role.Int("PlayerNobility") + 1)
        );
    }

    // ---------- other towns

    /// <summary>
    /// Attacks a small town near the lord's city, once a day at most. If the lord conquers it, it becomes an outpost.
    /// </summary>
    public void TakeTown()
    {
        if (!HasTime || DidToday() || Diary.Day < 6 || server.Places.Realm is not { } realm)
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
        var x = outpost.Int("x");
        var y = outpost.Int("y");
        var uid = outpost.Text("city uid");
        foreach (
            var ofOutpost in new MapOrders[]
            {
                MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_QUERY,
                MapOrders.CS_SUB_MSG_DROP_CITY,
                MapOrders.CS_SUB_MSG_CANCEL_DROP_CITY,
            }
        )
            Do(ofOutpost, new MapPoint { X = x, Y = y });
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
        var hour = DateTimeOffset.FromUnixTimeSeconds(Now).ToLocalTime().TimeOfDay.TotalSeconds;
        if (
            !HasTime
            || Role.Int("IsInRuins") == 1
            || !AllAreHome
            || RuinsHours.At(Table("GameConfig").Find("ID", RuinsHours.Setting)!["Value"], (long)hour, out _)
                != RuinsPhase.Open
        )
            return;
        Ask(CS_Award.CS_SUB_MSG_QUERY_DATA);
        if (
            Table("EraRegion")
                .Find("Era", State.Answer<EraStatus>(SC_SUB_Info.SC_SUB_MSG_QUERY_DATA)!.Era)
                ?.List("Region")
                is not { Length: > 0 } provinces
            || server.Places.Realm is not { } realm
        )
            return;
        var towns = Enumerable
            .Range(1, AreaGrid.Count)
            .Where(area =>
                AreaGrid.Exists(area)
                && RuinsHours.CanCityMoveTo(realm.KindOf(area))
                && provinces.Contains($"{realm.ProvinceOf(area)}")
            );
        foreach (var area in towns.Skip(Diary.Day).Take(1))
            Do(
                C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS,
                new MapPoint { X = realm.CentreOf(area).X, Y = realm.CentreOf(area).Y }
            );
    }

    /// <summary>
    /// Sails to the island while it is open. If the lord has already sailed there on this day, goes home again.
    /// </summary>
    public void SailToIsland()
    {
        const ServerMsgDefine.ISLAND_MSG.IsLandSurviveState sails = ServerMsgDefine
            .ISLAND_MSG
            .IsLandSurviveState
            .IS_ENTER;
        var wall = DateTimeOffset.FromUnixTimeSeconds(Now).ToLocalTime().DateTime;
        if (
            !HasTime
            || IslandHours.At(Table("GameConfig").Find("ID", IslandHours.Setting)!["Value"], wall, out _) != sails
        )
            return;
        if (DidToday())
            Do(IslandOrders.CS_IS_SUB_MSG_GIVE_UP);
        else if (AllAreHome && Do(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE))
            NoteToday();
    }
}
