/*
 * Works out how far a player is in a task, by the criteria in the task's details. Each criterion
 * belongs to one of two switches: Of measures what the player has at this moment, and EventsFor
 * describes which recorded events to count. TaskFeature asks Of first and turns to EventsFor only
 * when Of returns null, then limits the result to the row's TotalCount. If both return null, the
 * stored progress stays as it is. IsBuilding and CityAllows serve the opening of branch tasks
 * instead. The class keeps no state, so everything is computed anew at each call.
 */
using Common;
using Server.World;
using static Common.TaskCriteria;

namespace Server.Features;

/// <summary>
/// The progress of players in their tasks. Some tasks depend on what the player has, others count what the player does.
/// </summary>
public static class TaskProgress
{
    /// <summary>
    /// Ids of counted events are strings, so this number is kept as text. EventsFor passes it for
    /// PutTogether.
    /// </summary>
    const string FourStars = "4";

    /// <summary>
    /// A main task for which this is true stops holding back the next one after
    /// SecondsToFindOthers. AllianceLevel and AllianceState give false, so such a main task blocks
    /// its successor until it leaves the list.
    /// </summary>
    public static bool NeedsOtherPlayers(int criteria) => criteria == JoinAlliance;

    /// <summary>Returns the player's progress in a task that depends on what they have, or null for others.</summary>
    public static int? Of(Player player, TaskDetails task, Clock clock)
    {
        // A yes-or-no condition gives 1 or 0, so its row can only be completed with a TotalCount
        // of at most 1, while the other arms give a count or an amount. ArenaRank needs a grade
        // above the given rank: with rank 3, grade 3 gives 0 and grade 4 gives 1. ExploitTotal is
        // capped before the cast, because a larger number wouldn't fit into an int. Unmet
        // conditions must give 0 and not null, since null sends the caller on to EventsFor. As the
        // state is read afresh, the progress of an unfinished task can also fall.
        return task.Criteria switch
        {
            Build => CountBuildings(player, (BuildType)task.Number("building"), task.Number("level")),
            Nobility => player.Role.PlayerNobility >= task.Number("rank") ? 1 : 0,
            AllianceLevel => Alliances.Of(player)?.Level >= task.Number("level") ? 1 : 0,
            AllianceState => player.Role.GuildState >= task.Number("state") ? 1 : 0,
            BreakWalls => player.Role.TotalAtkCityValue,
            JoinAlliance => player.Role.GuildName.Length > 0 ? 1 : 0,
            FreeRegion => player
                .Own<City>()
                .Count(city =>
                    city.Regions.Exists(region =>
                        region.RegionId == task.Number("region") && region.RegionState == RegionState.UNLOCKED
                    )
                ),
            HeroLevel => CountHeroes(static hero => hero.Level),
            Level => player.Role.Level >= task.Number("level") ? 1 : 0,
            RaiseArmy => Armies.Led(player).Count(),
            HeroesOfArmy => Armies
                .Led(player)
                .Count(army => Armies.HeroesOf(player, army).Count() >= task.Number("heroes")),
            Talents => player
                .Own<Hero>()
                .Count(hero => hero.AllTalentPoint - hero.TalentPoint >= task.Number("talents")),
            HeroCount => player.Own<Hero>().Count,
            SoldierLevel => CountHeroes(SoldiersOf),
            SkillLevel => CountHeroes(static hero => Heroes.SkillOf(hero).Level),
            ArmySize => Armies.Led(player).Count(army => army.TotalCount >= task.Number("soldiers")),
            FullFormation => Armies
                .Led(player)
                .Count(army =>
                    army.Formation == task.Number("formation")
                    && Armies.HeroesOf(player, army).Count() == ArmyRules.MaxHeroes
                ),
            Yield => Yields().Max(),
            AllYields => Yields().Sum(),
            KnowSoldiers => player.Own<Hero>().Count(hero => IsMeant(hero) && Knows(hero, task.Number("soldiers"))),
            SkillOfStars => CountOfStars(static hero => Heroes.SkillOf(hero).Level),
            SoldiersOfStars => CountOfStars(SoldiersOf),
            TalentFromBook => player.Own<Hero>().Count(hero => TalentBookFeature.BestOf(hero) >= task.Number("level")),
            Evolve => player
                .Own<Hero>()
                .Count(hero =>
                    Heroes.CountEvolutions(hero)
                    >= EvolutionRules.NeededEvolutions(task.Number("evolution"), task.Number("is complete"))
                ),
            HaveCities => CountOtherCities(player, task["city types"].Split(',')),
            Contribution => player.Role.ContributionTotal,
            Exploit => (int)Math.Min(int.MaxValue, player.Role.ExploitTotal),
            ArenaPoints => player.Role.ArenaScore,
            ArenaRank => Arena.GradeOf(player) > task.Number("rank") ? 1 : 0,
            HoldCard => PaidCards.Has(player, task.Number("card"), clock) ? 1 : 0,
            _ => null,
        };

        // A task either accepts any hero or names one by its Config, which is compared as text.
        // CountOfStars doesn't use this filter.
        bool IsMeant(Hero hero) => task.IsAny("hero") || hero.Config == task["hero"];

        // The caller chooses which level is compared, so one filter serves the levels of heroes,
        // soldiers and skills. With level 20 and heroes at 18, 20 and 25, the result is 2.
        int CountHeroes(Func<Hero, int> levelOf) =>
            player.Own<Hero>().Count(hero => IsMeant(hero) && levelOf(hero) >= task.Number("level"));

        // The same hero must meet both minimums. With stars 4 and level 5, a hero of Color 5 at
        // level 5 counts, but one of Color 4 at level 4 doesn't.
        int CountOfStars(Func<Hero, int> levelOf) =>
            player
                .Own<Hero>()
                .Count(hero => hero.Color >= task.Number("stars") && levelOf(hero) >= task.Number("level"));

        // The remainder of a soldier type is its level within its line, and the highest one over
        // all lines counts. If a line had 100 levels, types 203 and 305 would give 3 and 5, so the
        // result would be 5. DefaultIfEmpty makes it 0 for a hero who knows no soldiers, where Max
        // would otherwise throw.
        static int SoldiersOf(Hero hero) =>
            Soldiers.KnownBy(hero).Select(static type => type % SoldierRules.LevelsPerLine).DefaultIfEmpty().Max();

        // Takes the number of a line, not a soldier type, so it is multiplied to get a type number
        // for KnowsLine. Knowing a single type of the line is enough as well.
        static bool Knows(Hero hero, int line) =>
            Soldiers.KnowsLine(hero, line * SoldierRules.LevelsPerLine)
            || Soldiers.KnownBy(hero).Any(type => SoldierRules.LineOf(type) == line);

        // The production of each resource in an hour.
        IEnumerable<int> Yields() =>
            Enumerable.Range(1, Purse.Kinds).Select(kind => Purse.Stock(player, kind).Increment);
    }

    /// <summary>
    /// Adds up the buildings of all the player's cities, and higher levels count too. Levels 3 and
    /// 5 with a minLevel of 4 give 1. CityAllows passes 0 to ask whether the building stands at
    /// all.
    /// </summary>
    static int CountBuildings(Player player, BuildType type, int minLevel) =>
        player
            .Own<City>()
            .SelectMany(static city => city.Buildings)
            .Count(building => building.BuildingType == type && building.Level >= minLevel);

    /// <summary>Returns how many cities the player has beside the main city.</summary>
    /// <param name="kinds">The kinds to count, as numbers of <see cref="eCitySort"/>.</param>
    static int CountOtherCities(Player player, string[] kinds) =>
        Cities
            .Of(player)
            .Count(city =>
                city.CityUid != player.Role.MainCityUID
                && kinds.Contains($"{(city.IsOutpost ? eCitySort.FuShuCity : eCitySort.SubCity):D}")
            );

    // ---------- tasks that count what the player does

    /// <summary>Returns the events that a task counts, or null if it depends on what the player has.</summary>
    public static CountedEvents? EventsFor(TaskDetails task)
    {
        // TaskFeature calls this once to find the start of a new task and again at each update, so
        // the result must depend on the task's details alone. Otherwise the start and the later
        // total would count different events. The format D writes an enum as its number instead of
        // its name, and ids of two parts are joined by a colon. For criteria not listed here, the
        // start of a task is 0.
        return task.Criteria switch
        {
            TakeField => OnLand(GameEvent.FieldTaken),
            TakeRareField => OnLand(GameEvent.FieldTaken) with { OnlyRareLand = true },
            ConquerField => new(GameEvent.FieldConquered, Level: task.Number("level")),
            ConquerRareField => OnLand(GameEvent.FieldConquered) with { OnlyRareLand = true },
            ConquerCity => new(GameEvent.CityConquered),
            TakeFamousCity => new(GameEvent.FamousCityTaken),
            TakeGreatCity => new(GameEvent.FamousCityTaken, Level: task.Number("level")),
            MoveCity => new(GameEvent.CityMoved),
            CarryGoods => new(GameEvent.GoodsCarried),
            DeclaredWars => new(GameEvent.WarDeclared),
            WinChallenge => new(GameEvent.ChallengeWon, task["challenge"]),
            WinChallenges => new(GameEvent.ChallengeWon),
            SendOfficer => new(GameEvent.OfficerSent),
            TreasureOfKind => OnLand(GameEvent.SmallTreasureTaken),
            FillArmy => new(GameEvent.ArmyFilled),
            Levy => new(GameEvent.Levied),
            MoveArmy => new(GameEvent.ArmyMoved),
            BuySilver => new(GameEvent.Charged, AddsAmounts: true),
            TakeLesson => new(GameEvent.LessonTaken, Level: task.Number("level")),
            PutTogether => new(GameEvent.PutTogether, FourStars, AddsAmounts: true),
            Recruit => new(GameEvent.WonInTavern),
            Train => new(GameEvent.Trained, AddsAmounts: true),
            Tax => new(GameEvent.Taxed),
            GainStar => new(GameEvent.StarGained, IdOf("hero")),
            TradeInMarket => new(GameEvent.Exchanged),
            BuyInMarket => new(GameEvent.Bought, Shops.MarketGoods, AddsAmounts: true),
            BuyForExploit => new(GameEvent.Bought, Shops.ExploitGoods, AddsAmounts: true),
            SmallTreasure or AnyTreasure => new(GameEvent.TreasureTaken, $"{TreasureSize.Small:D}"),
            GreatTreasure => new(GameEvent.TreasureTaken, $"{TreasureSize.Great:D}"),
            OverRuins => new(GameEvent.RuinsLeft),
            Collect => new(GameEvent.WorkDone, $"{CollectType.CT_COLLECT:D}"),
            Search => new(GameEvent.WorkDone, $"{CollectType.CT_SEARCH:D}"),
            TrainOutside => new(GameEvent.WorkDone, $"{CollectType.CT_TRAIN:D}"),
            Salvage => new(GameEvent.WorkDone, $"{CollectType.CT_SALVAGE:D}"),
            Sweep => new(GameEvent.Swept),
            RaiseFort => new(GameEvent.FortRaised, IdOf("building"), Level: task.Number("level")),
            TakeGold => new(GameEvent.AllianceLandTaken, $"{GreatPlaces.Gold}"),
            StormGold => new(GameEvent.AllianceLandTaken, $"{GreatPlaces.Gold}", AddsAmounts: true),
            FightForCity => new(GameEvent.FamousCityFought),
            FightAlliance => new(GameEvent.AllianceFought),
            ExploitInWar => new(GameEvent.WarFought, Level: task.Number("exploit")),
            Duel => new(GameEvent.DuelFought),
            SearchArea => new(GameEvent.AreaSearched, task["area"]),
            SearchProvince => new(GameEvent.ProvinceSearched, task["province"]),
            TakeGreatTreasure => new(GameEvent.GreatTreasureTaken, $"{task["region"]}:{task["treasure"]}"),
            TakeWild => new(GameEvent.WildTaken, $"{task["region"]}:{task["building"]}"),
            BeatGuards => new(
                GameEvent.GuardBeaten,
                $"{task["region"]}:{IdOf("resource")}",
                Level: task.Number("level")
            ),
            _ => null,
        };

        // Both the resource and the level of the task narrow the events. The arms for rare land
        // copy this result and change only OnlyRareLand.
        CountedEvents OnLand(GameEvent what) => new(what, IdOf("resource"), Level: task.Number("level"));

        // An empty id stands for any.
        string IdOf(string part) => task.IsAny(part) ? "" : task[part];
    }

    // ---------- buildings

    public static bool IsBuilding(TaskMainConfig task) => task.CriteriaType == Build;

    /// <summary>
    /// Returns whether the player can fulfil a task for a building: it stands or there is a free plot for it, and the
    /// castle allows the level. Only call it for such tasks.
    /// </summary>
    public static bool CityAllows(Player player, TaskMainConfig task)
    {
        // The Build arm of Of reads the same two details, so this check and the later progress
        // concern the same building and level.
        var building = (BuildType)task.Details.Number("building");
        var level = task.Details.Number("level");
        // Only the row for the level that the task asks for is looked up, not those of the levels
        // before it. If there is none, the loop below has nothing to check and the castle sets no
        // condition.
        var upgrade = GameTables
            .Get<InnerCityLevelupConfig>()
            .Rows.FirstOrDefault(row => row.BuildType == building && row.Level == level);
        // Preconditions other than the castle are passed over. If the level needs a castle of
        // level 5 and the player's best is 4, the result is false, and OpenNextBranchTasks then
        // holds back later tasks of other kinds. This comes before the exception for players
        // without a city, so they are refused as well when a castle is required.
        foreach (var (type, minLevel) in upgrade?.PreBuild ?? [])
            if (type == BuildType.BUILD_TYPE_CASTLE && CountBuildings(player, type, (int)minLevel) == 0)
                return false;
        // Players get their first tasks before they have a city.
        return player.Own<City>().Count == 0
            || CountBuildings(player, building, minLevel: 0) > 0
            || player.Own<City>().Any(city => HasPlot(player, city, building));
    }

    /// <summary>Returns whether a city has a free plot for a building in a region that the player can use.</summary>
    static bool HasPlot(Player player, City city, BuildType building) =>
        CityLand
            .Plots(BuildingEffects.IsBranch(player, city))
            .Any(plot =>
                plot.BuildTypeList.Contains(building)
                && !city.Buildings.Exists(standing => standing.ChunkId == plot.ChunkID)
                && RegionFeature.StateOf(city, plot.AreaID) == RegionState.UNLOCKED
            );
}
