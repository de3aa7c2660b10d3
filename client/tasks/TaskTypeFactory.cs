/*
 * Maps the number of a task's criterion to a TaskTypeBase, which holds a text key, a function that
 * returns the values for that text, and the place to go to. Callers fetch an entry with Find and
 * then ask it for a line of text or let it move the player. The value functions run only at that
 * moment, so they read the tables and the role as they are then. The helpers below them turn
 * numbers from the task's details into words. SubjectOf sorts the same numbers for the icons
 * without consulting the dictionary, so a new criterion needs an entry here and, unless it belongs
 * to the city, a label there.
 */
using static Common.TaskCriteria;
using static Ordovan.GameLogic.Service.TaskTypeBase;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The texts and places of all tasks, by what they ask for. The values of an entry are in the order of the placeholders
/// in its text, and can contain parts of <see cref="TaskDetails"/>.
/// </summary>
public static class TaskTypeFactory
{
    /// <summary>
    /// One entry serves all tasks with its criterion, so it must keep nothing about a single task;
    /// the static lambdas ensure that they capture nothing. Because the initializer assigns through
    /// the indexer, a repeated key replaces the earlier entry silently instead of throwing. An
    /// entry that sets no Place has FromTable.
    /// </summary>
    static readonly Dictionary<int, TaskTypeBase> byCriteria = new()
    {
        // Tasks in the player's city.
        [Build] = new("TaskBuildLevel", static task =>
            [BuildingOf(task.Number("building")), task["level"], task.Progress, task.Goal]
        )
        {
            // City takes effect only if the task's row has NeedLoc; otherwise GoToPlace falls
            // through to the destination in the table. The special key changes the text but not
            // the values: for level 1, "TaskBuildNew" still gets building, level, progress and
            // goal, in this order.
            Place = Destination.City,
            GetSpecialKey = static task => task.Number("level") == 1 ? "TaskBuildNew" : null,
        },
        [FreeRegion] = new("TaskUnLockArea", static task =>
            [CityRegionOf(task.Number("region"), task.Number("building")), task.Progress, task.Goal]
        )
        {
            // As with Build, a row without NeedLoc ends in GoToPlaceFromTable, which can open a
            // window but needs GoToID or PanelName for that.
            Place = Destination.City,
        },
        [Recruit] = new("TaskPubRecruit", ProgressAndGoal) { Place = Destination.City },
        [Train] = new("TaskRedifRecruit", ProgressAndGoal) { Place = Destination.City },
        [Tax] = new("TaskTaxation", ProgressAndGoal) { Place = Destination.City },
        [Yield] = new("TaskOutput", DetailsFirst) { Place = Destination.City },
        [Levy] = new("TaskFocusProd", ProgressAndGoal) { Place = Destination.City },
        [AllYields] = new("TaskResOutPut", DetailsFirst),
        [TradeInMarket] = new("TaskMarketTrade", ProgressAndGoal) { Place = Destination.City },
        [BuyInMarket] = new("TaskMarketBuy", ProgressAndGoal) { Place = Destination.City },
        [BuyForExploit] = new("TaskExpoitShopBuy", ProgressAndGoal),
        [SendOfficer] = new("TaskBeginEvent", ProgressAndGoal) { Place = Destination.City },

        // Tasks about the player's own rank, level and money.
        [Nobility] = new("TaskNobility", static task =>
            [API.Text.GetUIString("NobilityName_" + task.Number("rank")), task.Progress, task.Goal]
        ),
        [Level] = new("TaskPlayerLevel", NumberFirst),
        [Exploit] = new("TaskUnionExploits", DetailsFirst),
        [HoldCard] = new("TaskPayCardDesc", static task =>
            [API.Text.GetUIString("TaskPayCard" + task.Number("card")), task.Progress, task.Goal]
        ),
        [BuySilver] = new("TaskTopupDesc", GoalAndProgress),

        // Tasks about heroes.
        [GiveItems] = new("TaskExchange", Exchange) { BriefKey = "TaskExchangeBrief" },
        [HeroLevel] = new("TaskHeroLevel", static task =>
            [NameOf(task["hero"]), task.Number("level"), task.Progress, task.Goal]
        )
        {
            Place = Destination.HeroTraining,
        },
        [Talents] = new("TaskTalentPoint", NumberFirst) { Place = Destination.Nowhere },
        [HeroCount] = new("TaskHeroCount", static task => [task.Goal, task.Progress, task.Goal]),
        [SoldierLevel] = new("TaskSoldierLevelUp", HeroAndLevel),
        [GainStar] = new("TaskHeroStageUp", static task => [NameOf(task["hero"]), task.Progress, task.Goal])
        {
            Place = Destination.HeroPromotion,
        },
        [SkillLevel] = new("TaskHeroSkillLevelUp", HeroAndLevel),
        [KnowSoldiers] = new("TaskUnLockSoldier", static task =>
            [
                NameOf(task["hero"]),
                API.Text.GetNameString("SoldierUpgrade" + task["soldiers"]),
                task.Progress,
                task.Goal,
            ]
        ),
        [SkillOfStars] = new("TaskSkillLevelDesc", LevelAndStars),
        [SoldiersOfStars] = new("TaskSoldierLevelDesc", LevelAndStars),
        [TalentFromBook] = new("TaskTalentDesc", static task => [task.Goal, task.Number("level"), task.Progress]),
        [Evolve] = new("TaskEvolutionDesc", static task =>
            [
                task.Goal,
                EvolutionRules.NeededEvolutions(task.Number("evolution"), task.Number("is complete")),
                task.Progress,
            ]
        ),
        [TakeLesson] = new("TaskScrollDesc", static task => [task.Goal, task["level"], task.Progress]),
        [PutTogether] = new("TaskCombin", ProgressAndGoal),

        // Tasks about armies.
        [ArmySize] = new("TaskArmyCapacity", static task => [task.Goal, task.Details, task.Progress, task.Goal]),
        [RaiseArmy] = new("TaskCreatArmy", ProgressAndGoal),
        [FillArmy] = new("TaskArmyCons", ProgressAndGoal),
        [HeroesOfArmy] = new("TaskArmyAddHero", NumberFirst),
        [MoveArmy] = new("TaskTransferArmy", ProgressAndGoal) { Place = Destination.Nowhere },
        [FullFormation] = new("TaskFormationFullHero", static task =>
            [API.Text.GetUIString("FormationName" + task["formation"]), task.Progress, task.Goal]
        ),
        [Collect] = new("TaskCollect", ProgressAndGoal),
        [Search] = new("TaskSearch", ProgressAndGoal),
        [Salvage] = new("TaskSalvage", ProgressAndGoal),
        [TrainOutside] = new("TaskTrain", ProgressAndGoal),

        // Tasks on the world map.
        [TakeField] = new("TaskLandOccupy", LevelAndField)
        {
            Place = Destination.FreeField,
            GetSpecialKey = static task => task.IsAny("resource") ? "TaskLandOccupyAny" : null,
        },
        [TakeRareField] = new("TaskSpecalResOcc", LevelAndField),
        [HaveCities] = new("TaskOccupyCity", static task =>
            [task.Goal, CitiesOf(task["city types"]), task.Progress, task.Goal]
        ),
        [Sweep] = new("TaskLandSweep", ProgressAndGoal) { Place = Destination.OwnField },
        [ConquerField] = new("TaskOccPlayerRes", DetailsFirst),
        [ConquerCity] = new("TaskOccPlayerCity", ProgressAndGoal),
        [ConquerRareField] = new("TaskOccPlayerSpeRes", LevelAndField),
        [TakeGold] = new("TaskOccGoldMine", ProgressAndGoal) { Place = Destination.Nowhere },
        [MoveCity] = new("TaskMigrate", ProgressAndGoal),
        [StormGold] = new("TaskGoldMineDuranle", DetailsFirst) { Place = Destination.Nowhere },
        [BreakWalls] = new("TaskCityDurable", DetailsFirst) { Place = Destination.Town },
        [TreasureOfKind] = new("TaskDynamicRes", static task =>
            [FieldOf(task.Number("resource"), task.Number("level")), task.Progress, task.Goal]
        ),
        [AnyTreasure] = new("TaskTreasureDesc", GoalAndProgress),
        [SmallTreasure] = new("TaskTreasureDesc", GoalAndProgress),
        [GreatTreasure] = new("TaskSumGtreWardDesc", GoalAndProgress),
        [SearchArea] = new("TaskSearchMoneyRegionDesc", static task =>
            [AreaOf(task.Number("area")), task.Progress, task.Goal]
        )
        {
            // GetDescription passes the same array to the task's own description, so area,
            // progress and goal must suit the placeholders of both texts. Without the flag, the
            // description would be requested with no values.
            HasValuesInDescription = true,
        },
        [SearchProvince] = new("TaskSearchInRegionDesc", static task =>
            [ProvinceOf(task.Number("province")), task.Progress, task.Goal]
        )
        {
            // Changing the order of the three values above affects two texts: the line about the
            // progress and the description.
            HasValuesInDescription = true,
        },
        [TakeGreatTreasure] = new("TaskSeekAttackInRegionDesc", static task =>
            [
                RegionOf(task.Number("region")),
                API.Text.GetUIString("BigTreasure_" + task["treasure"]),
                task.Progress,
                task.Goal,
            ]
        )
        {
            // The description shares all four values, so a new one is best added at the end, where
            // it doesn't shift the numbers of the existing placeholders.
            HasValuesInDescription = true,
        },
        [TakeWild] = new("TaskOccupyInRegionDesc", static task =>
            [RegionOf(task.Number("region")), OutpostOf(task.Number("building")), task.Progress, task.Goal]
        )
        {
            // Nowhere makes GoToPlace return false at once, so even a GoToID in the row isn't
            // tried. FromTable would try it.
            Place = Destination.Nowhere,
            HasValuesInDescription = true,
        },
        [BeatGuards] = new("TaskDefeatInRegionDesc", static task =>
            [
                RegionOf(task.Number("region")),
                FieldOf(task.Number("resource"), task.Number("level")),
                task.Progress,
                task.Goal,
                task["level"],
            ]
        )
        {
            // If no free field is found, GoToPlace falls back to the table. The level is also
            // passed as the fifth value because FieldOf leaves it out when the resource is Any.
            // The special key replaces only the line about the progress; GetDescription uses the
            // task's own key in either case.
            Place = Destination.FreeField,
            HasValuesInDescription = true,
            GetSpecialKey = static task => task.IsAny("resource") ? "TaskDefeatAnyInRegionDesc" : null,
        },
        [SailToHouse] = new("TaskPurchaseInRegionDesc", static task =>
            [TradeHouseOf(task.Number("trade house")), task.Progress, task.Goal]
        )
        {
            // GoToPlace looks the trade house up by the same number as TradeHouseOf. If there is
            // none, the name in the text is empty and the way falls back to the table.
            Place = Destination.Harbour,
            HasValuesInDescription = true,
        },

        // Tasks about the alliance and its wars.
        [TakeFamousCity] = new("TaskOccupyGuild", ProgressAndGoal),
        [AllianceLevel] = new("TaskGuildLevel", NumberFirst) { Place = Destination.Alliance },
        [AllianceState] = new("TaskGuildNation", static task =>
            [API.Text.GetUIString("GuildState_" + task.Number("state")), task.Progress, task.Goal]
        )
        {
            // This opens the alliance's window only while AllianceService is running; otherwise
            // GoToPlace uses the table.
            Place = Destination.Alliance,
        },
        [JoinAlliance] = new("TaskJoinGuild", ProgressAndGoal),
        [RaiseFort] = new("TaskGuildBuild", static task =>
            [AllianceBuildingOf(task.Number("building")), task["level"], task.Progress, task.Goal]
        )
        {
            // The building is named through the alliance's table, not through BuildingOf, which
            // reads the buildings of the player's city. The two sets of type numbers must not be
            // mixed up.
            Place = Destination.Nowhere,
        },
        [CarryGoods] = new("TaskGuildTransport", ProgressAndGoal) { Place = Destination.Nowhere },
        [TakeGreatCity] = new("TaskGuildMemOccCity", NumberFirst) { Place = Destination.Nowhere },
        [Contribution] = new("TaskUnionContribution", DetailsFirst),
        [DeclaredWars] = new("TaskWarRewardDesc", GoalAndProgress),
        [OverRuins] = new("TaskRelicsDesc", GoalAndProgress),
        [FightForCity] = new("TaskCityDesc", GoalAndProgress) { Place = Destination.Nowhere },
        [FightAlliance] = new("TaskABattleDesc", GoalAndProgress) { Place = Destination.Nowhere },
        [ExploitInWar] = new("TaskFeatsDesc", static task => [task["exploit"], task.Goal, task.Progress])
        {
            Place = Destination.Nowhere,
        },

        // Tasks about challenges and the arena.
        [WinChallenge] = new("TaskChallenge", static task =>
            [ChallengeOf(task.Number("challenge")), task.Progress, task.Goal]
        )
        {
            // The place is the plot that TaskPlaces finds for the row, not one derived from the
            // challenge number, which serves only for the name.
            Place = Destination.City,
        },
        [WinChallenges] = new("TaskChallengeN", static task => [task.Goal, task.Progress, task.Goal])
        {
            Place = Destination.City,
        },
        [ArenaPoints] = new("TaskArenaScore", DetailsFirst),
        [ArenaRank] = new("TaskArenaDesc", static task =>
            [API.Text.GetUIString("UI_BattleArena_Rank_" + task.Number("rank")), task.Progress, task.Goal]
        ),
        [Duel] = new("TaskSaturdayWarDesc", GoalAndProgress) { Place = Destination.Nowhere },
    };

    /// <summary>The subject of a task, which decides its icon in the list.</summary>
    public enum Subject
    {
        /// <summary>
        /// Also the subject of criteria that SubjectOf doesn't list, such as Build, Tax and
        /// SendOfficer.
        /// </summary>
        City,
        Lord,
        Heroes,
        Armies,
        Land,
        Alliance,
        Arena,
        Trade,
    }

    /// <summary>
    /// Sorts by subject, not by destination, so the groups differ from those in the dictionary. It
    /// accepts numbers without an entry too: for such a number Find returns null, while this method
    /// still returns a subject.
    /// </summary>
    public static Subject SubjectOf(int criteriaType)
    {
        // Stacked labels share the return below them. If a criterion were listed in two groups,
        // the upper one would win, so move a criterion rather than adding it again.
        switch (criteriaType)
        {
            // SailToHouse leads to a place on the map and GiveItems is an exchange with its own
            // text, but both count as trade here.
            case GiveItems or TradeInMarket or BuyInMarket or BuyForExploit or SailToHouse:
                return Subject.Trade;
            case Nobility or Level or Exploit or HoldCard or BuySilver:
                return Subject.Lord;
            // Recruit has the city as its place, yet its subject is the heroes.
            case HeroLevel or HeroCount or GainStar or SkillLevel or SkillOfStars or Recruit or PutTogether:
            case Talents or TalentFromBook or TakeLesson or Evolve:
            case SoldierLevel or SoldiersOfStars or KnowSoldiers:
                return Subject.Heroes;
            // Train likewise leads to the city but belongs to the armies.
            case ArmySize or RaiseArmy or Train or FillArmy or HeroesOfArmy or MoveArmy or FullFormation:
            case Collect or Search or Salvage or TrainOutside:
                return Subject.Armies;
            case TakeField or TakeRareField or ConquerField or ConquerRareField or Sweep or TakeWild or BeatGuards:
            case HaveCities or ConquerCity or MoveCity or BreakWalls or TakeGold or StormGold:
            case TreasureOfKind or AnyTreasure or SmallTreasure or GreatTreasure or TakeGreatTreasure:
            case SearchArea or SearchProvince:
                return Subject.Land;
            case TakeFamousCity or TakeGreatCity or AllianceLevel or AllianceState or JoinAlliance or Contribution:
            case RaiseFort or CarryGoods or DeclaredWars or OverRuins or FightForCity or FightAlliance or ExploitInWar:
                return Subject.Alliance;
            // Both kinds of challenge share the arena's subject, although their place is the city.
            case WinChallenge or WinChallenges or ArenaPoints or ArenaRank or Duel:
                return Subject.Arena;
            // A new criterion without a label ends up here without an error, so a forgotten one
            // shows only as a wrong icon.
            default:
                return Subject.City;
        }
    }

    /// <summary>
    /// Returns the texts and the place of the tasks that ask for a certain thing, or null if there are none.
    /// </summary>
    /// <param name="criteriaType">What the tasks ask for: one of <see cref="TaskCriteria"/>.</param>
    public static TaskTypeBase? Find(int criteriaType) => byCriteria.GetValueOrDefault(criteriaType);

    // ---------- values that several entries share

    static object?[] ProgressAndGoal(TaskValues task) => [task.Progress, task.Goal];

    /// <summary>
    /// For texts that name the goal before the progress. With progress 3 and goal 10 it returns
    /// "10", "3", where ProgressAndGoal returns "3", "10"; choosing the wrong one swaps the numbers
    /// on the screen.
    /// </summary>
    static object?[] GoalAndProgress(TaskValues task) => [task.Goal, task.Progress];

    /// <summary>
    /// Passes the details on unparsed, so it fits only criteria whose whole details can be shown as
    /// they are.
    /// </summary>
    static object?[] DetailsFirst(TaskValues task) => [task.Details, task.Progress, task.Goal];

    /// <summary>
    /// Reads the whole details text as one number, without a name for the part. Criteria whose
    /// details have several parts need task.Number with a name instead.
    /// </summary>
    static object?[] NumberFirst(TaskValues task) => [Tolerant.Int(task.Details), task.Progress, task.Goal];

    /// <summary>
    /// The goal comes first and the progress last, with the conditions between them: goal 5, level
    /// 3, four stars and progress 2 give "5", 3, 4, "2".
    /// </summary>
    static object?[] LevelAndStars(TaskValues task) =>
        [task.Goal, task.Number("level"), task.Number("stars"), task.Progress];

    /// <summary>
    /// The level appears twice: as a value of its own and as part of the lookup of the field's
    /// name. For Any resource the name doesn't depend on it, so the first value is then the only
    /// one that tells the level.
    /// </summary>
    static object?[] LevelAndField(TaskValues task)
    {
        var level = task.Number("level");
        return [level, FieldOf(task.Number("resource"), level), task.Progress, task.Goal];
    }

    /// <summary>
    /// The level stays text here, whereas the entry for HeroLevel passes it as a number. An empty
    /// hero or Any becomes the words for any hero.
    /// </summary>
    static object?[] HeroAndLevel(TaskValues task) => [NameOf(task["hero"]), task["level"], task.Progress, task.Goal];

    /// <summary>Returns the price of an exchange and its possible results.</summary>
    static object?[] Exchange(TaskValues task)
    {
        // Details that don't form an offer give an empty array, so the text is requested without
        // values rather than failing.
        if (ExchangeTask.Read(task.Details) is not { } offer)
            return [];
        // Only outcomes marked as shown get their chance and count; the others appear by name
        // alone. The query is lazy and runs when the list is put together.
        var outcomes = offer.Outcomes.Select(outcome =>
            outcome.Shown
                ? API.Text.GetTaskString(
                    "TaskExchange001",
                    offer.ChanceOf(outcome),
                    outcome.Count,
                    NameOf(outcome.Good)
                )
                : NameOf(outcome.Good)
        );
        // The usual key and BriefKey both receive these three values. Progress and goal aren't
        // among them, so neither text can show how far the player is.
        return [offer.Count, NameOf(offer.Good), Wording.List(outcomes)];
    }

    // ---------- names

    /// <summary>Returns the name of a hero or item, or the words for any hero.</summary>
    static string NameOf(string id) =>
        id is "" or TaskDetails.Any
            ? API.Text.GetTaskString("AnyHero")
            : API.Text.GetNameString(id.Replace("Hero", "HeroSuit_1"));

    /// <summary>
    /// The table holds the key of a name, not the name itself, hence the second lookup. If the
    /// table, the building or its name is missing, the empty key is looked up instead of an
    /// exception being thrown.
    /// </summary>
    static string BuildingOf(int type) =>
        API.Text.GetUIString(
            API.Serial.GetCityStyleSerializer<InnerCityBuildSerializer>()?.GetBuildInfo(type)?.BuildName ?? ""
        );

    /// <summary>
    /// Returns the name of a region in the player's city. If it has none, returns the name of the building for which it
    /// has room.
    /// </summary>
    static string CityRegionOf(int region, int building)
    {
        // The building stands in for the region in two cases: the region has no row, or its row
        // leads to an empty text. So if region 7 has no row and the building is 12, the result is
        // BuildingOf(12).
        var row = API.Serial.GetCityStyleSerializer<AreaInfoRecSerializer>()?.GetInnercityRegionInfo(region);
        var name = row is null ? "" : API.Text.GetUIString(row.RegionName);
        return name.Length > 0 ? name : BuildingOf(building);
    }

    /// <summary>
    /// TaskDetails.Any is text, so the number is converted before the comparison. This check must
    /// come first, since Any stands for no single row in the table.
    /// </summary>
    static string FieldOf(int resource, int level) =>
        resource.ToString() == TaskDetails.Any
            ? API.Text.GetTaskString("Arbitrary")
            : API.Text.GetUIString(Tables.Get<ResourcesBlockSerializer>()?.GetBlockName(resource, level) ?? "");

    /// <summary>
    /// Takes its names from a different table than BuildingOf and AllianceBuildingOf, though all
    /// three take a plain number.
    /// </summary>
    static string OutpostOf(int building) =>
        API.Text.GetUIString(Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig(building)?.Name ?? "");

    /// <summary>
    /// The cast accepts undefined numbers without an exception; they reach the lookup, and a
    /// missing row leads to the empty key. The city type is fixed at 0, so the name doesn't vary
    /// with the city.
    /// </summary>
    static string ChallengeOf(int type) =>
        API.Text.GetUIString(
            Tables.Get<DChallengeConfSer>()?.GetChallengeConfInfo((ChallengeType)type, cityType: 0)?.UIChallengeName
                ?? ""
        );

    /// <summary>
    /// Looks the row up by the building's type, so the task's details must hold a type and not some
    /// other number of the row.
    /// </summary>
    static string AllianceBuildingOf(int type) =>
        API.Text.GetUIString(Tables.Get<DAllianceBuildSer>()?.GetByType(type)?.Name ?? "");

    /// <summary>
    /// Home gives a fixed phrase here, while ProvinceOf and RegionOf replace it with the player's
    /// own number and return a real name.
    /// </summary>
    static string AreaOf(int area) =>
        area == TaskDetails.Home
            ? API.Text.GetTaskString("TaskHomeArea")
            : API.Text.GetRegionString(Tables.Get<WorldAreaSerializer>()?.GeTrueNameById(area) ?? "");

    /// <summary>
    /// Home is replaced before the lookup, so two players with different birth regions can read
    /// different names for the same task.
    /// </summary>
    static string ProvinceOf(int province) =>
        API.Text.GetRegionString(PlaceNames.Province(province == TaskDetails.Home ? API.Role.BornRegion : province));

    /// <summary>
    /// The parentheses are needed, because + binds more tightly than == and the conditional. Region
    /// 3 gives the key "Born_SuperRigon3"; Home gives the number of the player's own super region.
    /// The prefix must match the keys of the texts exactly, spelling included.
    /// </summary>
    static string RegionOf(int region) =>
        API.Text.GetUIString("Born_SuperRigon" + (region == TaskDetails.Home ? API.Role.BornSuperRegion : region));

    /// <summary>
    /// An unknown number gives an empty name, so the rest of the line can still be shown.
    /// </summary>
    static string TradeHouseOf(int id) =>
        TradePlaces.Find(id) is { } tradeHouse ? TradePlaces.PlaceName(tradeHouse) : "";

    /// <param name="types">Numbers of <see cref="eCitySort"/>, separated by commas.</param>
    static string CitiesOf(string types)
    {
        // A comma alone decides this: the numbers in a list aren't read, so any list of several
        // types gets the same words.
        if (types.Contains(','))
            return API.Text.GetTaskString("TaskOccupyCity001"); // "branch city or outpost"
        // Here the text holds a single type. A type other than these two gives an empty name, so
        // supporting another one needs a new arm.
        return (eCitySort)Tolerant.Int(types) switch
        {
            eCitySort.SubCity => API.Text.GetUIString("UISUBCITY"),
            eCitySort.FuShuCity => API.Text.GetUIString("UIEXTRACITY"),
            _ => "",
        };
    }

    // ---------- not in use

    public static TaskTypeBase? Create(int criteriaType) => Find(criteriaType);
}
