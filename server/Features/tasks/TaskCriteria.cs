using Common;
using Server.World;
using static Common.TaskKinds;

namespace Server.Features;

/// <summary>
/// The conditions of tasks, by the numbers in <see cref="TaskKinds"/>. Some depend on what the player has, others count
/// what the player does.
/// </summary>
public static class TaskCriteria
{
    const string FourStars = "4";

    public static bool NeedsOtherPlayers(int criteria) => criteria == JoinAlliance;

    /// <summary>Returns how far the player fulfils a condition, or null if it counts events instead.</summary>
    /// <param name="info">The details of the condition. Their format depends on its number.</param>
    /// <param name="clock">Only needed for the condition about a card that expires.</param>
    public static int? ProgressOf(Player player, int criteria, string info, Clock? clock = null)
    {
        var parts = info.Split(':');
        return criteria switch
        {
            Build => Cities(player)
                .SelectMany(static city => city.Buildings)
                .Count(building => building.BuildingType == (BuildType)Number(0) && building.Level >= Number(1)),
            Nobility => player.Role.PlayerNobility >= Number(0) ? 1 : 0,
            AllianceLevel => Alliances.Of(player)?.Level >= Number(0) ? 1 : 0,
            AllianceState => player.Role.GuildState >= Number(0) ? 1 : 0,
            BreakWalls => player.Role.TotalAtkCityValue,
            JoinAlliance => player.Role.GuildName.Length > 0 ? 1 : 0,
            FreeRegion => Cities(player)
                .Count(city =>
                    city.Regions.Exists(region =>
                        region.RegionId == Number(0) && region.RegionState == RegionState.UNLOCKED
                    )
                ),
            HeroLevel => player
                .Own<Hero>()
                .Count(hero => hero.Level >= Number(1) && (parts[0].Length == 0 || hero.Config == parts[0])),
            Level => player.Role.Level >= Number(0) ? 1 : 0,
            RaiseArmy => Armies.Led(player).Count(),
            HeroesOfArmy => Armies.Led(player).Count(army => Armies.HeroesOf(player, army).Count() >= Number(0)),
            Talents => player.Own<Hero>().Count(hero => hero.AllTalentPoint - hero.TalentPoint >= Number(0)),
            HeroCount => player.Own<Hero>().Count,
            SoldierLevel => CountTrained(SoldiersOf),
            SkillLevel => CountTrained(static hero => Heroes.SkillOf(hero).Level),
            ArmySize => Armies.Led(player).Count(army => army.TotalCount >= Number(0)),
            FullFormation => Armies
                .Led(player)
                .Count(army =>
                    army.Formation == Number(0) && Armies.HeroesOf(player, army).Count() == ArmyRules.MaxHeroes
                ),
            Yield => Yields().Max(),
            AllYields => Yields().Sum(),
            KnowSoldiers => player
                .Own<Hero>()
                .Count(hero =>
                    (parts[0] == Any || hero.Config == parts[0])
                    && (
                        Soldiers.KnowsLine(hero, Number(1) * SoldierRules.LevelsPerLine)
                        || Soldiers.LedBy(hero).Any(type => type / SoldierRules.LevelsPerLine == Number(1))
                    )
                ),
            SkillOfStars => CountOfStars(static hero => Heroes.SkillOf(hero).Level),
            SoldiersOfStars => CountOfStars(SoldiersOf),
            TalentFromBook => player.Own<Hero>().Count(hero => TalentBookFeature.BestOf(hero) >= Number(0)),
            Awaken => player
                .Own<Hero>()
                .Count(hero => Heroes.CountEvolutions(hero) >= EvolutionRules.NeededEvolutions(Number(0), Number(1))),
            HaveCities => Cities(player, parts[0].Split(',')),
            Contribution => player.Role.ContributionTotal,
            Exploit => (int)Math.Min(int.MaxValue, player.Role.ExploitTotal),
            ArenaPoints => player.Role.ArenaScore,
            ArenaRank => Arena.GradeOf(player) > Number(0) ? 1 : 0,
            HoldCard => clock is not null && Payments.HasCard(player, Number(0), clock) ? 1 : 0,
            _ => null,
        };

        int Number(int index) => index < parts.Length && int.TryParse(parts[index], out var number) ? number : 0;

        static int SoldiersOf(Hero hero) =>
            Soldiers.LedBy(hero).Select(static type => type % SoldierRules.LevelsPerLine).DefaultIfEmpty().Max();

        // The production of each resource in an hour.
        IEnumerable<int> Yields() =>
            Enumerable.Range(1, Purse.Kinds).Select(kind => Purse.Stock(player, kind).Increment);

        // The format of the details is "stars:level".
        int CountOfStars(Func<Hero, int> levelOf) =>
            player.Own<Hero>().Count(hero => hero.Color >= Number(0) && levelOf(hero) >= Number(1));

        // The format of the details is "level" or "hero:level".
        int CountTrained(Func<Hero, int> levelOf) =>
            player
                .Own<Hero>()
                .Count(hero =>
                    levelOf(hero) >= Number(parts.Length - 1) && (parts.Length == 1 || hero.Config == parts[0])
                );
    }

    public static bool IsBuilding(TaskMainConfig task) => task.CriteriaType == Build;

    /// <summary>
    /// Returns whether the player can fulfil a task for a building: it stands or there is a free plot for it, and the
    /// castle allows the level. Only call it for such tasks.
    /// </summary>
    public static bool CityAllows(Player player, TaskMainConfig task)
    {
        var details = task.CriteriaInfo.Split(':');
        var kind = (BuildType)int.Parse(details[0]);
        var level = int.Parse(details[1]);
        var upgrade = GameTables
            .Get<InnerCityLevelupConfig>()
            .Rows.FirstOrDefault(row => row.BuildType == kind && row.Level == level);
        foreach (var required in upgrade?.PreBuild ?? [])
            if (
                required.Kind == BuildType.BUILD_TYPE_CASTLE
                && ProgressOf(player, Build, $"{required.Kind:D}:{required.Level}") == 0
            )
                return false;
        // Players get their first tasks before they have a city.
        return !Cities(player).Any()
            || ProgressOf(player, Build, $"{kind:D}:0") > 0
            || Cities(player).Any(city => HasPlot(player, city, kind));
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

    /// <summary>Returns the events that a condition counts, or null if it depends on what the player has.</summary>
    public static Wanted? EventsFor(int criteria, string info) =>
        criteria switch
        {
            TakeField => EventsOnLand(GameEvent.FieldTaken, info),
            TakeRareField => EventsOnLand(GameEvent.FieldTaken, info, rare: true),
            ConquerField => new(GameEvent.FieldConquered, Level: NumberIn(info)),
            ConquerRareField => EventsOnLand(GameEvent.FieldConquered, info, rare: true),
            ConquerCity => new(GameEvent.CityConquered),
            TakeFamousCity => new(GameEvent.FamousCityTaken),
            TakeGreatCity => new(GameEvent.FamousCityTaken, Level: NumberIn(info)),
            MoveCity => new(GameEvent.CityMoved),
            CarryGoods => new(GameEvent.GoodsCarried),
            DeclaredWars => new(GameEvent.WarDeclared),
            WinChallenge => new(GameEvent.ChallengeWon, info),
            WinChallenges => new(GameEvent.ChallengeWon),
            SendOfficer => new(GameEvent.OfficerSent),
            TreasureOfKind => EventsOnLand(GameEvent.SmallTreasureTaken, info),
            FillArmy => new(GameEvent.ArmyFilled),
            Levy => new(GameEvent.Levied),
            MoveArmy => new(GameEvent.ArmyMoved),
            BuySilver => new(GameEvent.Charged, Amount: true),
            TakeLesson => new(GameEvent.LessonTaken, Level: NumberIn(info)),
            PutTogether => new(GameEvent.PutTogether, FourStars, Amount: true),
            Recruit => new(GameEvent.WonInTavern),
            Train => new(GameEvent.Trained, Amount: true),
            Tax => new(GameEvent.Taxed),
            GainStar => new(GameEvent.StarGained, IdOf(info)),
            TradeInMarket => new(GameEvent.Exchanged),
            BuyInMarket => new(GameEvent.Bought, "MarketGoods", Amount: true),
            BuyForExploit => new(GameEvent.Bought, "ShopExploit", Amount: true),
            SmallTreasure or AnyTreasure => new(GameEvent.TreasureTaken, $"{(int)TreasureSize.Small}"),
            GreatTreasure => new(GameEvent.TreasureTaken, $"{(int)TreasureSize.Great}"),
            OverRuins => new(GameEvent.RuinsLeft),
            Collect => WorkOf(CollectType.CT_COLLECT),
            Search => WorkOf(CollectType.CT_SEARCH),
            TrainOutside => WorkOf(CollectType.CT_TRAIN),
            Salvage => WorkOf(CollectType.CT_SALVAGE),
            Sweep => new(GameEvent.Swept),
            RaiseFort => EventsOnLand(GameEvent.FortRaised, info),
            TakeGold => new(GameEvent.AllianceLandTaken, $"{GreatPlaces.Gold}"),
            StormGold => new(GameEvent.AllianceLandTaken, $"{GreatPlaces.Gold}", Amount: true),
            FightForCity => new(GameEvent.FamousCityFought),
            FightAlliance => new(GameEvent.AllianceFought),
            ExploitInWar => new(GameEvent.WarFought, Level: NumberIn(info)),
            Duel => new(GameEvent.DuelFought),
            SearchArea => new(GameEvent.AreaSearched, info),
            SearchProvince => new(GameEvent.ProvinceSearched, info),
            TakeGreatTreasure => new(GameEvent.GreatTreasureTaken, info),
            TakeWild => new(GameEvent.WildTaken, info),
            BeatGuards => info.Split(':') is [var region, var kind, var minLevel]
                ? new(GameEvent.GuardBeaten, $"{region}:{IdOf(kind)}", Level: long.Parse(minLevel))
                : null,
            _ => null,
        };

    /// <summary>Returns the number in the details of a condition, or 0 without one.</summary>
    static long NumberIn(string info) => long.TryParse(info, out var number) ? number : 0;

    static Wanted WorkOf(CollectType kind) => new(GameEvent.WorkDone, $"{(int)kind}");

    /// <summary>Returns the events for the details of a condition, which have the format "kind:level".</summary>
    static Wanted? EventsOnLand(GameEvent what, string info, bool rare = false) =>
        info.Split(':') is [var kind, var level] ? new(what, IdOf(kind), Level: long.Parse(level), Rare: rare) : null;

    /// <summary>Returns the id that an event must have, or an empty text if any id counts.</summary>
    static string IdOf(string id) => id == Any ? "" : id;

    /// <summary>Returns how many branch cities or outposts the player has.</summary>
    /// <param name="kinds">The kinds to count, as numbers of <see cref="eCitySort"/>.</param>
    static int Cities(Player player, string[] kinds) =>
        Holdings
            .Cities.Of(player)
            .Count(city =>
                city.CityUid != player.Role.MainCityUID
                && kinds.Contains(
                    $"{(int)(city.Table.Name == Holdings.Cities.Outposts ? eCitySort.FuShuCity : eCitySort.SubCity)}"
                )
            );

    static IEnumerable<City> Cities(Player player) => player.Own<City>();
}
