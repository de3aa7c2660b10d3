using static Common.TaskKinds;
using static Ordovan.GameLogic.Service.TaskTypeBase;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// All kinds of tasks by the number in the table. The values are in the order of the placeholders in the text.
/// </summary>
public static class TaskTypeFactory
{
    const string Any = "-1";

    /// <summary>The number in a task's row that stands for the player's own region or province.</summary>
    const int Home = 0;

    static string Arbitrary => API.Text.GetTaskString("Arbitrary");

    static readonly Dictionary<int, TaskTypeBase> kinds = new()
    {
        // Tasks in the player's city.
        [Build] = new(
            "TaskBuildLevel",
            static a => [BuildingOf(a.Number(0)), a[1], a.Now, a.Total],
            Way.City,
            getOtherKey: static a => a.Number(1) == 1 ? "TaskBuildNew" : null
        ),
        [FreeRegion] = new(
            "TaskUnLockArea",
            static a =>
                a.Count == 0
                    ? null
                    :
                    [
                        CityRegionOf(a.Number(0)) is { Length: > 0 } region ? region : LandOf(a.Number(1)),
                        a.Now,
                        a.Total,
                    ],
            Way.City
        ),
        [Recruit] = new("TaskPubRecruit", NowAndTotal, Way.City),
        [Train] = new("TaskRedifRecruit", NowAndTotal, Way.City),
        [Tax] = new("TaskTaxation", NowAndTotal, Way.City),
        [Yield] = new("TaskOutput", WithInfo, Way.City),
        [Levy] = new("TaskFocusProd", NowAndTotal, Way.City),
        [AllYields] = new("TaskResOutPut", WithInfo),
        [TradeInMarket] = new("TaskMarketTrade", NowAndTotal, Way.City),
        [BuyInMarket] = new("TaskMarketBuy", NowAndTotal, Way.City),
        [BuyForExploit] = new("TaskExpoitShopBuy", NowAndTotal),
        [SendOfficer] = new("TaskBeginEvent", NowAndTotal, Way.City),

        // Tasks about the player's own rank, level and money.
        [Nobility] = new("TaskNobility", Named("NobilityName_")),
        [Level] = new("TaskPlayerLevel", WithNumber),
        [Exploit] = new("TaskUnionExploits", WithRequiredInfo),
        [HoldCard] = new("TaskPayCardDesc", static a =>
            a.Count != 1 ? null : [API.Text.GetUIString("TaskPayCard" + a.Number(0)), a.Now, a.Total]
        ),
        [BuySilver] = new("TaskTopupDesc", TotalFirst),

        // Tasks about heroes.
        [GiveItems] = new("TaskExchange", Exchange, brief: "TaskExchangeBrief"),
        [HeroLevel] = new(
            "TaskHeroLevel",
            static a => a.Count != 2 ? null : [HeroOf(a[0].Length == 0 ? Any : a[0]), a.Number(1), a.Now, a.Total],
            Way.Lessons
        ),
        [Talents] = new("TaskTalentPoint", WithNumber, Way.Nowhere),
        [HeroCount] = new("TaskHeroCount", static a => [a.Total, a.Now, a.Total]),
        [SoldierLevel] = new("TaskSoldierLevelUp", HeroWithValue),
        [GainStar] = new(
            "TaskHeroStageUp",
            static a => a.Count == 0 ? null : [HeroOf(a.Info), a.Now, a.Total],
            Way.Star
        ),
        [SkillLevel] = new("TaskHeroSkillLevelUp", HeroWithValue),
        [KnowSoldiers] = new("TaskUnLockSoldier", static a =>
            a.Count != 2 ? null : [HeroOf(a[0]), API.Text.GetNameString("SoldierUpgrade" + a[1]), a.Now, a.Total]
        ),
        [SkillOfStars] = new("TaskSkillLevelDesc", StarsWithValue),
        [SoldiersOfStars] = new("TaskSoldierLevelDesc", StarsWithValue),
        [TalentFromBook] = new("TaskTalentDesc", static a => a.Count != 1 ? null : [a.Total, a.Number(0), a.Now]),
        [Awaken] = new("TaskEvolutionDesc", static a =>
            a.Count != 2 ? null : [a.Total, EvolutionRules.NeededEvolutions(a.Number(0), a.Number(1)), a.Now]
        ),
        [TakeLesson] = new("TaskScrollDesc", static a => a.Count != 1 ? null : [a.Total, a[0], a.Now]),
        [PutTogether] = new("TaskCombin", NowAndTotal),

        // Tasks about armies.
        [ArmySize] = new("TaskArmyCapacity", static a => [a.Total, a.Info, a.Now, a.Total]),
        [RaiseArmy] = new("TaskCreatArmy", NowAndTotal),
        [FillArmy] = new("TaskArmyCons", NowAndTotal),
        [HeroesOfArmy] = new("TaskArmyAddHero", WithNumber),
        [MoveArmy] = new("TaskTransferArmy", NowAndTotal, Way.Nowhere),
        [FullFormation] = new("TaskFormationFullHero", static a =>
            a.Count == 0 ? null : [API.Text.GetUIString("FormationName" + a.Info), a.Now, a.Total]
        ),
        [Collect] = new("TaskCollect", NowAndTotal),
        [Search] = new("TaskSearch", NowAndTotal),
        [Salvage] = new("TaskSalvage", NowAndTotal),
        [TrainOutside] = new("TaskTrain", NowAndTotal),

        // Tasks on the world map.
        [TakeField] = new("TaskLandOccupy", Land, Way.FreeField, getOtherKey: static a =>
            a[0] == Any ? "TaskLandOccupyAny" : null
        ),
        [TakeRareField] = new("TaskSpecalResOcc", Land),
        [HaveCities] = new("TaskOccupyCity", static a =>
            a.Count == 0 ? null : [a.Total, CityOf(a.Info), a.Now, a.Total]
        ),
        [Sweep] = new("TaskLandSweep", NowAndTotal, Way.OwnField),
        [ConquerField] = new("TaskOccPlayerRes", WithInfo),
        [ConquerCity] = new("TaskOccPlayerCity", NowAndTotal),
        [ConquerRareField] = new("TaskOccPlayerSpeRes", Land),
        [TakeGold] = new("TaskOccGoldMine", NowAndTotal, Way.Nowhere),
        [MoveCity] = new("TaskMigrate", NowAndTotal),
        [StormGold] = new("TaskGoldMineDuranle", WithRequiredInfo, Way.Nowhere),
        [BreakWalls] = new("TaskCityDurable", WithRequiredInfo, Way.Town),
        [TreasureOfKind] = new("TaskDynamicRes", static a =>
            a.Count != 2 ? null : [FieldOf(a.Number(0), a.Number(1)), a.Now, a.Total]
        ),
        [AnyTreasure] = new("TaskTreasureDesc", TotalFirst),
        [SmallTreasure] = new("TaskTreasureDesc", TotalFirst),
        [GreatTreasure] = new("TaskSumGtreWardDesc", TotalFirst),
        [SearchArea] = new(
            "TaskSearchMoneyRegionDesc",
            static a =>
                a.Count != 1
                    ? null
                    :
                    [
                        a.Number(0) == Home ? API.Text.GetTaskString("TaskHomeArea") : AreaOf(a.Number(0)),
                        a.Now,
                        a.Total,
                    ],
            namesPlace: true
        ),
        [SearchProvince] = new(
            "TaskSearchInRegionDesc",
            static a =>
                a.Count != 1
                    ? null
                    :
                    [
                        API.Text.GetRegionString(
                            PlaceNames.Province(a.Number(0) == Home ? API.Role.BornRegion : a.Number(0))
                        ),
                        a.Now,
                        a.Total,
                    ],
            namesPlace: true
        ),
        [TakeGreatTreasure] = new(
            "TaskSeekAttackInRegionDesc",
            static a =>
                a.Count != 2 ? null : [BirthLand(a), API.Text.GetUIString("BigTreasure_" + a[1]), a.Now, a.Total],
            namesPlace: true
        ),
        [TakeWild] = new(
            "TaskOccupyInRegionDesc",
            static a => a.Count != 2 ? null : [BirthLand(a), OutpostOf(a.Number(1)), a.Now, a.Total],
            Way.Nowhere,
            namesPlace: true
        ),
        [BeatGuards] = new(
            "TaskDefeatInRegionDesc",
            static a => a.Count != 3 ? null : [BirthLand(a), FieldOf(a.Number(1), a.Number(2)), a.Now, a.Total, a[2]],
            Way.FreeField,
            namesPlace: true,
            getOtherKey: static a => a[1] == Any ? "TaskDefeatAnyInRegionDesc" : null
        ),
        [SailToHouse] = new(
            "TaskPurchaseInRegionDesc",
            static a => a.Count != 1 ? null : [HarbourOf(a.Number(0)), a.Now, a.Total],
            Way.Harbour,
            namesPlace: true
        ),

        // Tasks about the alliance and its wars.
        [TakeFamousCity] = new("TaskOccupyGuild", NowAndTotal),
        [AllianceLevel] = new("TaskGuildLevel", WithNumber, Way.Alliance),
        [AllianceState] = new("TaskGuildNation", Named("GuildState_"), Way.Alliance),
        [JoinAlliance] = new("TaskJoinGuild", NowAndTotal),
        [RaiseFort] = new("TaskGuildBuild", static a => [AllianceBuildingOf(a), a[1], a.Now, a.Total], Way.Nowhere),
        [CarryGoods] = new("TaskGuildTransport", NowAndTotal, Way.Nowhere),
        [TakeGreatCity] = new("TaskGuildMemOccCity", WithNumber, Way.Nowhere),
        [Contribution] = new("TaskUnionContribution", WithRequiredInfo),
        [DeclaredWars] = new("TaskWarRewardDesc", TotalFirst),
        [OverRuins] = new("TaskRelicsDesc", TotalFirst),
        [FightForCity] = new("TaskCityDesc", TotalFirst, Way.Nowhere),
        [FightAlliance] = new("TaskABattleDesc", TotalFirst, Way.Nowhere),
        [ExploitInWar] = new("TaskFeatsDesc", static a => a.Count != 1 ? null : [a[0], a.Total, a.Now], Way.Nowhere),

        // Tasks about challenges and the arena.
        [WinChallenge] = new(
            "TaskChallenge",
            static a => a.Count == 0 ? null : [ChallengeOf(a.Number(0)), a.Now, a.Total],
            Way.City
        ),
        [WinChallenges] = new("TaskChallengeN", static a => a.Count == 0 ? null : [a.Total, a.Now, a.Total], Way.City),
        [ArenaPoints] = new("TaskArenaScore", WithRequiredInfo),
        [ArenaRank] = new("TaskArenaDesc", static a =>
            a.Count != 1 ? null : [API.Text.GetUIString("UI_BattleArena_Rank_" + a.Number(0)), a.Now, a.Total]
        ),
        [Duel] = new("TaskSaturdayWarDesc", TotalFirst, Way.Nowhere),
    };

    /// <summary>The subject of a task, which decides its icon in the list.</summary>
    public enum Field
    {
        City,
        Lord,
        Heroes,
        Armies,
        Land,
        Alliance,
        Arena,
        Trade,
    }

    public static Field FieldOf(int criteriaType) =>
        criteriaType switch
        {
            GiveItems or TradeInMarket or BuyInMarket or BuyForExploit or SailToHouse => Field.Trade,
            Nobility or Level or Exploit or HoldCard or BuySilver => Field.Lord,
            HeroLevel
            or Recruit
            or Talents
            or HeroCount
            or (>= SoldierLevel and <= KnowSoldiers)
            or SkillOfStars
            or SoldiersOfStars
            or TalentFromBook
            or Awaken
            or TakeLesson
            or PutTogether => Field.Heroes,
            ArmySize
            or RaiseArmy
            or Train
            or FillArmy
            or HeroesOfArmy
            or MoveArmy
            or FullFormation
            or (>= Collect and <= TrainOutside) => Field.Armies,
            TakeField
            or TakeRareField
            or HaveCities
            or Sweep
            or (>= ConquerField and <= ConquerRareField)
            or (>= TakeGold and <= BreakWalls)
            or TreasureOfKind
            or AnyTreasure
            or SmallTreasure
            or GreatTreasure
            or > 100 => Field.Land,
            (>= TakeFamousCity and <= JoinAlliance)
            or RaiseFort
            or CarryGoods
            or TakeGreatCity
            or Contribution
            or DeclaredWars
            or (>= OverRuins and <= ExploitInWar) => Field.Alliance,
            WinChallenge or WinChallenges or ArenaPoints or ArenaRank or Duel => Field.Arena,
            _ => Field.City,
        };

    /// <summary>Returns the kind of task for a number, or null if there is none.</summary>
    public static TaskTypeBase? Create(int criteriaType) => kinds.GetValueOrDefault(criteriaType);

    // ---------- common values

    static object?[] NowAndTotal(TaskValues a) => [a.Now, a.Total];

    static object?[] TotalFirst(TaskValues a) => [a.Total, a.Now];

    static object?[] WithInfo(TaskValues a) => [a.Info, a.Now, a.Total];

    static object?[]? WithRequiredInfo(TaskValues a) => a.Count == 0 ? null : WithInfo(a);

    static object?[]? WithNumber(TaskValues a) => a.Count == 0 ? null : [a.Number(0), a.Now, a.Total];

    static Func<TaskValues, object?[]?> Named(string key) =>
        a => a.Count == 0 ? null : [API.Text.GetUIString(key + a.Number(0)), a.Now, a.Total];

    static object?[]? StarsWithValue(TaskValues a) => a.Count != 2 ? null : [a.Total, a.Number(1), a.Number(0), a.Now];

    static object?[]? Land(TaskValues a) =>
        a.Count != 2 ? null : [a.Number(1), FieldOf(a.Number(0), a.Number(1)), a.Now, a.Total];

    /// <summary>Returns the values for a task about heroes. If none is named, any hero counts.</summary>
    static object?[]? HeroWithValue(TaskValues a) =>
        a.Count switch
        {
            1 => [HeroOf(Any), a[0], a.Now, a.Total],
            2 => [HeroOf(a[0]), a[1], a.Now, a.Total],
            _ => null,
        };

    // ---------- names

    static string HeroOf(string hero) =>
        hero == Any ? API.Text.GetTaskString("AnyHero") : API.Text.GetNameString(hero.Replace("Hero", "HeroSuit_1"));

    static string BuildingOf(int type) =>
        API.Text.GetUIString(
            API.Serial.GetCityStyleSerializer<InnerCityBuildSerializer>()?.GetBuildInfo(type)?.BuildName ?? ""
        );

    static string CityRegionOf(int id) =>
        API.Serial.GetCityStyleSerializer<AreaInfoRecSerializer>()?.GetInnercityRegionInfo(id) is { } region
            ? API.Text.GetUIString(region.RegionName)
            : "";

    static string FieldOf(int kind, int level) =>
        kind.ToString() == Any
            ? Arbitrary
            : API.Text.GetUIString(Tables.Get<ResourcesBlockSerializer>()?.GetBlockName(kind, level) ?? "");

    static string OutpostOf(int cityType) =>
        API.Text.GetUIString(Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig(cityType)?.Name ?? "");

    static string ChallengeOf(int type) =>
        API.Text.GetUIString(Tables.Get<DChallengeConfSer>()?.GetChallengeConfInfo(type, 0)?.UIChallengeName ?? "");

    static string AllianceBuildingOf(TaskValues a) =>
        API.Text.GetUIString(
            (a.Count == 2 ? Tables.Get<DAllianceBuildSer>()?.GetByType(a.Number(0))?.Name : null) ?? ""
        );

    static string BirthLand(TaskValues a) =>
        API.Text.GetUIString("Born_SuperRigon" + (a.Number(0) == Home ? API.Role.BornSuperRegion.ToString() : a[0]));

    static string AreaOf(int id) =>
        API.Text.GetRegionString(Tables.Get<WorldAreaSerializer>()?.GeTrueNameById(id) ?? "");

    static string HarbourOf(int id) => TradePlaces.Find(id) is { } house ? TradePlaces.PlaceName(house) : "";

    static string CityOf(string kinds) =>
        kinds.Split(',') switch
        {
            [_, _] => API.Text.GetTaskString("TaskOccupyCity001"),
            ["2"] => API.Text.GetUIString("UISUBCITY"),
            ["3"] => API.Text.GetUIString("UIEXTRACITY"),
            _ => "",
        };

    static string LandOf(int building) =>
        (building % 100) switch
        {
            51 => API.Text.GetUIString("Farm"),
            52 => API.Text.GetUIString("LumberYard"),
            53 => API.Text.GetUIString("MiningField"),
            54 => API.Text.GetUIString("Quarry"),
            _ => "",
        };

    /// <summary>
    /// Returns the price of an exchange and its possible results. The format is
    /// "hero,count:hero,count,weight,-,shown;…".
    /// </summary>
    static object?[]? Exchange(TaskValues a) =>
        ExchangeTask.Read(a.Info) is not { } offer
            ? null
            :
            [
                offer.Count,
                HeroOf(offer.Good),
                Wording.List(
                    offer.Outcomes.Select(outcome =>
                        outcome.Shown
                            ? API.Text.GetTaskString(
                                "TaskExchange001",
                                offer.ChanceOf(outcome),
                                outcome.Count,
                                HeroOf(outcome.Good)
                            )
                            : HeroOf(outcome.Good)
                    )
                ),
            ];
}
