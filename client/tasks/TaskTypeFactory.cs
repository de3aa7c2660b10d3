using static Ordovan.GameLogic.Service.TaskTypeBase;

namespace Ordovan.GameLogic.Service;

/// <summary>All kinds of tasks by the number in the table. The values are in the order of the placeholders in the text.</summary>
public static class TaskTypeFactory
{
    const string Any = "-1";
    /// <summary>Stands for the player's own region or place.</summary>
    const int Home = 0;
    static string Arbitrary => API.Text.GetTaskString("Arbitrary");

    static readonly Dictionary<int, TaskTypeBase> kinds = new()
    {
        // The city
        [1] = new("TaskBuildLevel", static a => [BuildingOf(a.Number(0)), a[1], a.Now, a.Total], Way.City,
            other: static a => a.Number(1) == 1 ? "TaskBuildNew" : null),
        [12] = new("TaskUnLockArea", static a => a.Count == 0 ? null
            : [CityRegionOf(a.Number(0)) is { Length: > 0 } region ? region : LandOf(a.Number(1)), a.Now, a.Total], Way.City),
        [16] = new("TaskPubRecruit", Plain, Way.City),
        [18] = new("TaskRedifRecruit", Plain, Way.City),
        [19] = new("TaskTaxation", Plain, Way.City),
        [22] = new("TaskOutput", WithInfo, Way.City),
        [23] = new("TaskFocusProd", Plain, Way.City),
        [28] = new("TaskResOutPut", WithInfo),
        [38] = new("TaskMarketTrade", Plain, Way.City),
        [39] = new("TaskMarketBuy", Plain, Way.City),
        [50] = new("TaskExpoitShopBuy", Plain),
        [74] = new("TaskBeginEvent", Plain, Way.City),

        // The lord
        [6] = new("TaskNobility", Named("NobilityName_")),
        [15] = new("TaskPlayerLevel", WithNumber),
        [49] = new("TaskUnionExploits", Needed),
        [55] = new("TaskPayCardDesc", static a => a.Count != 1 ? null : [API.Text.GetUIString("TaskPayCard" + a.Number(0)), a.Now, a.Total]),
        [59] = new("TaskTopupDesc", TotalFirst),

        // Heroes
        [4] = new("TaskExchange", Exchange, brief: "TaskExchangeBrief"),
        [14] = new("TaskHeroLevel", static a => a.Count != 2 ? null : [HeroOf(a[0].Length == 0 ? Any : a[0]), a.Number(1), a.Now, a.Total], Way.Lessons),
        [30] = new("TaskTalentPoint", WithNumber, Way.Nowhere),
        [40] = new("TaskHeroCount", static a => [a.Total, a.Now, a.Total]),
        [42] = new("TaskSoldierLevelUp", HeroWithValue),
        [43] = new("TaskHeroStageUp", static a => a.Count == 0 ? null : [HeroOf(a.Info), a.Now, a.Total], Way.Star),
        [44] = new("TaskHeroSkillLevelUp", HeroWithValue),
        [45] = new("TaskUnLockSoldier", static a => a.Count != 2 ? null : [HeroOf(a[0]), API.Text.GetNameString("SoldierUpgrade" + a[1]), a.Now, a.Total]),
        [52] = new("TaskSkillLevelDesc", StarsWithValue),
        [53] = new("TaskSoldierLevelDesc", StarsWithValue),
        [56] = new("TaskTalentDesc", static a => a.Count != 1 ? null : [a.Total, a.Number(0), a.Now]),
        [57] = new("TaskEvolutionDesc", static a => a.Count != 2 ? null : [a.Total, EvolutionRules.Asked(a.Number(0), a.Number(1)), a.Now]),
        [68] = new("TaskScrollDesc", static a => a.Count != 1 ? null : [a.Total, a[0], a.Now]),
        [69] = new("TaskCombin", Plain),

        // Armies
        [2] = new("TaskArmyCapacity", static a => [a.Total, a.Info, a.Now, a.Total]),
        [17] = new("TaskCreatArmy", Plain),
        [20] = new("TaskArmyCons", Plain),
        [31] = new("TaskArmyAddHero", WithNumber),
        [33] = new("TaskTransferArmy", Plain, Way.Nowhere),
        [46] = new("TaskFormationFullHero", static a => a.Count == 0 ? null : [API.Text.GetUIString("FormationName" + a.Info), a.Now, a.Total]),
        [70] = new("TaskCollect", Plain),
        [71] = new("TaskSearch", Plain),
        [72] = new("TaskSalvage", Plain),
        [73] = new("TaskTrain", Plain),

        // The world
        [3] = new("TaskLandOccupy", Land, Way.FreeField, other: static a => a[0] == Any ? "TaskLandOccupyAny" : null),
        [5] = new("TaskSpecalResOcc", Land),
        [7] = new("TaskOccupyCity", static a => a.Count == 0 ? null : [a.Total, CityOf(a.Info), a.Now, a.Total]),
        [21] = new("TaskLandSweep", Plain, Way.OwnField),
        [24] = new("TaskOccPlayerRes", WithInfo),
        [25] = new("TaskOccPlayerCity", Plain),
        [26] = new("TaskOccPlayerSpeRes", Land),
        [34] = new("TaskOccGoldMine", Plain, Way.Nowhere),
        [35] = new("TaskMigrate", Plain),
        [36] = new("TaskGoldMineDuranle", Needed, Way.Nowhere),
        [37] = new("TaskCityDurable", Needed, Way.Town),
        [51] = new("TaskDynamicRes", static a => a.Count != 2 ? null : [FieldOf(a.Number(0), a.Number(1)), a.Now, a.Total]),
        [58] = new("TaskTreasureDesc", TotalFirst),
        [61] = new("TaskTreasureDesc", TotalFirst),
        [62] = new("TaskSumGtreWardDesc", TotalFirst),
        [113] = new("TaskSearchMoneyRegionDesc", static a => a.Count != 1 ? null
            : [a.Number(0) == Home ? API.Text.GetTaskString("TaskHomeArea") : AreaOf(a.Number(0)), a.Now, a.Total],
            places: true),
        [116] = new("TaskSearchInRegionDesc", static a => a.Count != 1 ? null
            : [API.Text.GetRegionString(PlaceNames.Province(a.Number(0) == Home ? API.Role.BornRegion : a.Number(0))), a.Now, a.Total], places: true),
        [121] = new("TaskSeekAttackInRegionDesc",
            static a => a.Count != 2 ? null : [BirthLand(a), API.Text.GetUIString("BigTreasure_" + a[1]), a.Now, a.Total], places: true),
        [132] = new("TaskOccupyInRegionDesc", static a => a.Count != 2 ? null : [BirthLand(a), OutpostOf(a.Number(1)), a.Now, a.Total],
            Way.Nowhere, places: true),
        [140] = new("TaskDefeatInRegionDesc", static a => a.Count != 3 ? null : [BirthLand(a), FieldOf(a.Number(1), a.Number(2)), a.Now, a.Total, a[2]],
            Way.FreeField, places: true, other: static a => a[1] == Any ? "TaskDefeatAnyInRegionDesc" : null),
        [150] = new("TaskPurchaseInRegionDesc", static a => a.Count != 1 ? null : [HarbourOf(a.Number(0)), a.Now, a.Total], Way.Harbour, places: true),

        // The alliance and its wars
        [8] = new("TaskOccupyGuild", Plain),
        [9] = new("TaskGuildLevel", WithNumber, Way.Alliance),
        [10] = new("TaskGuildNation", Named("GuildState_"), Way.Alliance),
        [11] = new("TaskJoinGuild", Plain),
        [29] = new("TaskGuildBuild", static a => [AllianceBuildingOf(a), a[1], a.Now, a.Total], Way.Nowhere),
        [32] = new("TaskGuildTransport", Plain, Way.Nowhere),
        [41] = new("TaskGuildMemOccCity", WithNumber, Way.Nowhere),
        [47] = new("TaskUnionContribution", Needed),
        [60] = new("TaskWarRewardDesc", TotalFirst),
        [63] = new("TaskRelicsDesc", TotalFirst),
        [64] = new("TaskCityDesc", TotalFirst, Way.Nowhere),
        [65] = new("TaskABattleDesc", TotalFirst, Way.Nowhere),
        [66] = new("TaskFeatsDesc", static a => a.Count != 1 ? null : [a[0], a.Total, a.Now], Way.Nowhere),

        // Challenges and the arena
        [13] = new("TaskChallenge", static a => a.Count == 0 ? null : [ChallengeOf(a.Number(0)), a.Now, a.Total], Way.City),
        [27] = new("TaskChallengeN", static a => a.Count == 0 ? null : [a.Total, a.Now, a.Total], Way.City),
        [48] = new("TaskArenaScore", Needed),
        [54] = new("TaskArenaDesc", static a => a.Count != 1 ? null : [API.Text.GetUIString("UI_BattleArena_Rank_" + a.Number(0)), a.Now, a.Total]),
        [67] = new("TaskSaturdayWarDesc", TotalFirst, Way.Nowhere),
    };

    /// <summary>The subject of a task, which decides its icon in the list.</summary>
    public enum Field { City, Lord, Heroes, Armies, Land, Alliance, Arena, Trade }

    public static Field FieldOf(int criteriaType) => criteriaType switch
    {
        4 or 38 or 39 or 50 or 150 => Field.Trade,
        6 or 15 or 49 or 55 or 59 => Field.Lord,
        14 or 16 or 30 or 40 or (>= 42 and <= 45) or 52 or 53 or 56 or 57 or 68 or 69 => Field.Heroes,
        2 or 17 or 18 or 20 or 31 or 33 or 46 or (>= 70 and <= 73) => Field.Armies,
        3 or 5 or 7 or 21 or (>= 24 and <= 26) or (>= 34 and <= 37) or 51 or 58 or 61 or 62 or > 100 => Field.Land,
        (>= 8 and <= 11) or 29 or 32 or 41 or 47 or 60 or (>= 63 and <= 66) => Field.Alliance,
        13 or 27 or 48 or 54 or 67 => Field.Arena,
        _ => Field.City,
    };

    /// <summary>Returns the kind of task for a number, or null if there is none.</summary>
    public static TaskTypeBase? Create(int criteriaType) => kinds.GetValueOrDefault(criteriaType);

    // ---------- common values

    static object?[] Plain(Asked a) => [a.Now, a.Total];
    static object?[] TotalFirst(Asked a) => [a.Total, a.Now];
    static object?[] WithInfo(Asked a) => [a.Info, a.Now, a.Total];
    static object?[]? Needed(Asked a) => a.Count == 0 ? null : WithInfo(a);
    static object?[]? WithNumber(Asked a) => a.Count == 0 ? null : [a.Number(0), a.Now, a.Total];
    static Func<Asked, object?[]?> Named(string key) => a => a.Count == 0 ? null : [API.Text.GetUIString(key + a.Number(0)), a.Now, a.Total];
    static object?[]? StarsWithValue(Asked a) => a.Count != 2 ? null : [a.Total, a.Number(1), a.Number(0), a.Now];
    static object?[]? Land(Asked a) => a.Count != 2 ? null : [a.Number(1), FieldOf(a.Number(0), a.Number(1)), a.Now, a.Total];

    /// <summary>Returns the values for a task about heroes. If none is named, any hero counts.</summary>
    static object?[]? HeroWithValue(Asked a) => a.Count switch
    {
        1 => [HeroOf(Any), a[0], a.Now, a.Total],
        2 => [HeroOf(a[0]), a[1], a.Now, a.Total],
        _ => null,
    };

    // ---------- names

    static string HeroOf(string hero) => hero == Any ? API.Text.GetTaskString("AnyHero") : API.Text.GetNameString(hero.Replace("Hero", "HeroSuit_1"));
    static string BuildingOf(int type) =>
        API.Text.GetUIString(API.Serial.GetCityStyleSerializer<InnerCityBuildSerializer>()?.GetBuildInfo(type)?.BuildName ?? "");
    static string CityRegionOf(int id) =>
        API.Serial.GetCityStyleSerializer<AreaInfoRecSerializer>()?.GetInnercityRegionInfo(id) is { } region ? API.Text.GetUIString(region.RegionName) : "";
    static string FieldOf(int kind, int level) =>
        kind.ToString() == Any ? Arbitrary : API.Text.GetUIString(API.Serial.GetSerializer<ResourcesBlockSerializer>()?.GetBlockName(kind, level) ?? "");
    static string OutpostOf(int cityType) => API.Text.GetUIString(API.Serial.GetXmlSerializer<DPersonalBuildInfoSer>()?.GetBuildConfig(cityType)?.Name ?? "");
    static string ChallengeOf(int type) =>
        API.Text.GetUIString(API.Serial.GetXmlSerializer<DChallengeConfSer>()?.GetChallengeConfInfo(type, 0)?.UIChallengeName ?? "");
    static string AllianceBuildingOf(Asked a) =>
        API.Text.GetUIString((a.Count == 2 ? API.Serial.GetXmlSerializer<DAllianceBuildSer>()?.GetByType(a.Number(0))?.Name : null) ?? "");
    static string BirthLand(Asked a) => API.Text.GetUIString("Born_SuperRigon" + (a.Number(0) == Home ? API.Role.BornSuperRegion.ToString() : a[0]));
    static string AreaOf(int id) => API.Text.GetRegionString(API.Serial.GetSerializer<WorldAreaSerializer>()?.GeTrueNameById(id) ?? "");

    static string HarbourOf(int id) => TradePlaces.Of(id) is { } house ? TradePlaces.Place(house) : "";

    static string CityOf(string kinds) => kinds.Split(',') switch
    {
        [_, _] => API.Text.GetTaskString("TaskOccupyCity001"),
        ["2"] => API.Text.GetUIString("UISUBCITY"),
        ["3"] => API.Text.GetUIString("UIEXTRACITY"),
        _ => "",
    };

    static string LandOf(int building) => (building % 100) switch
    {
        51 => API.Text.GetUIString("Farm"),
        52 => API.Text.GetUIString("LumberYard"),
        53 => API.Text.GetUIString("MiningField"),
        54 => API.Text.GetUIString("Quarry"),
        _ => "",
    };

    /// <summary>
    /// Returns the price of an exchange and its possible results. The format is "hero,count:hero,count,weight,-,shown;…".
    /// </summary>
    static object?[]? Exchange(Asked a) =>
        ExchangeTask.Read(a.Info) is not { } offer ? null : [offer.Count, HeroOf(offer.Good), Wording.List(offer.Outcomes.Select(outcome =>
        outcome.Shown ? API.Text.GetTaskString("TaskExchange001", offer.ChanceOf(outcome), outcome.Count, HeroOf(outcome.Good)) : HeroOf(outcome.Good)))];
}
