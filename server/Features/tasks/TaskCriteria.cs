using Common;
using Server.World;

namespace Server.Features;

/// <summary>What tasks ask for, by the numbers of their table. Some ask how things stand, the others count what players do.</summary>
public static class TaskCriteria
{
    const int Build = 1, TakeField = 3, Nobility = 6, AllianceLevel = 9, AllianceState = 10, JoinAlliance = 11, FreeRegion = 12,
        HeroLevel = 14, Level = 15, Recruit = 16, RaiseArmy = 17, Train = 18, Tax = 19, Talents = 30, HeroesOfArmy = 31, BreakWalls = 37,
        TradeInMarket = 38, BuyInMarket = 39, HeroCount = 40, SoldierLevel = 42, GainStar = 43, SkillLevel = 44, BuyForExploit = 50,
        SmallTreasure = 61, GreatTreasure = 62, OverRuins = 63, Collect = 70, Search = 71, Salvage = 72, TrainOutside = 73;
    const int FreeState = 2;
    const string Any = "-1";

    /// <summary>How much of it the player has; null for what is counted.</summary>
    public static int? Standing(Player player, int criteria, string info)
    {
        var parts = info.Split(':');
        return criteria switch
        {
            Build => Cities(player).SelectMany(static city => city.Table("BuildingIndexRec").Rows)
                .Count(building => building.Int("building type") == Number(0) && building.Int("level") >= Number(1)),
            Nobility => player.Thing.Int("PlayerNobility") >= Number(0) ? 1 : 0,
            AllianceLevel => Alliances.Of(player)?.Int("level") >= Number(0) ? 1 : 0,
            AllianceState => player.Thing.Int("GuildState") >= Number(0) ? 1 : 0,
            BreakWalls => player.Thing.Int("TotalAtkCityValue"),
            JoinAlliance => player.Thing.Text("GuildName").Length > 0 ? 1 : 0,
            FreeRegion => Cities(player).Count(city => city.Table("UnlockAreaRec").RowBy("region id", Number(0))?.Int("region state") == FreeState),
            HeroLevel => player.Own(Schema.HeroOwner).Count(hero => hero.Int("Level") >= Number(1) && (parts[0].Length == 0 || hero.Text("Config") == parts[0])),
            Level => player.Thing.Int("Level") >= Number(0) ? 1 : 0,
            RaiseArmy => Armies.Led(player).Count(),
            HeroesOfArmy => Armies.Led(player).Count(army => Armies.HeroesOf(player, army).Count() >= Number(0)),
            Talents => player.Own(Schema.HeroOwner).Count(hero => hero.Int("AllTalentPoint") - hero.Int("TalentPoint") >= Number(0)),
            HeroCount => player.Own(Schema.HeroOwner).Count,
            SoldierLevel => Taught(static hero => Soldiers.LedBy(hero).Select(static type => type % SoldierRules.Levels).DefaultIfEmpty().Max()),
            SkillLevel => Taught(static hero => Heroes.SkillOf(hero).Level),
            _ => null,
        };

        int Number(int at) => at < parts.Length && int.TryParse(parts[at], out var number) ? number : 0;

        // "level", or "hero:level".
        int Taught(Func<Thing, int> levelOf) => player.Own(Schema.HeroOwner).Count(hero =>
            levelOf(hero) >= Number(parts.Length - 1) && (parts.Length == 1 || hero.Text("Config") == parts[0]));
    }

    public static bool IsBuilding(PlainRow task) => task.Int("CriteriaType") == Build;

    /// <summary>Whether the building that it asks for stands or has a free plot, and may grow so high under the player's castle.</summary>
    public static bool CityAllows(Player player, PlainRow task)
    {
        const string castle = "1";
        var asked = task["CriteriaInfo"].Split(':');
        var step = GameTables.Get("InnerCityLevelup").Rows.FirstOrDefault(row => row["BuildType"] == asked[0] && row["Level"] == asked[1]);
        return (step is null || step.Pairs("PreBuild").All(need => need.Name != castle || Standing(player, Build, $"{castle}:{need.Value}") > 0))
            // The first tasks come before the first city.
            && (!Cities(player).Any() || Standing(player, Build, $"{asked[0]}:0") > 0 || Cities(player).Any(city => HasPlot(city, asked[0])));
    }

    static bool HasPlot(Thing city, string building) => GameTables.Get("InnerCityChunk").Rows.Any(plot => plot.List("BuildTypeList").Contains(building)
        && city.Table("BuildingIndexRec").RowBy("chunk id", plot.Int("ChunkID")) is null
        && city.Table("UnlockAreaRec").RowBy("region id", plot.Int("AreaID"))?.Int("region state") == FreeState);

    /// <summary>What it counts, of all that players do; null for what only asks how things stand.</summary>
    public static Wanted? Counted(int criteria, string info) => criteria switch
    {
        TakeField => info.Split(':') is [var kind, var level] ? new(GameEvent.FieldTaken, IdOf(kind), Level: long.Parse(level)) : null,
        Recruit => new(GameEvent.WonInTavern),
        Train => new(GameEvent.Trained, Amount: true),
        Tax => new(GameEvent.Taxed),
        GainStar => new(GameEvent.StarGained, IdOf(info)),
        TradeInMarket => new(GameEvent.Exchanged),
        BuyInMarket => new(GameEvent.Bought, "MarketGoods", Amount: true),
        BuyForExploit => new(GameEvent.Bought, "ShopExploit", Amount: true),
        SmallTreasure => new(GameEvent.TreasureTaken, "1"),
        GreatTreasure => new(GameEvent.TreasureTaken, "2"),
        OverRuins => new(GameEvent.RuinsLeft),
        Collect => new(GameEvent.WorkDone, "1"),
        Search => new(GameEvent.WorkDone, "2"),
        TrainOutside => new(GameEvent.WorkDone, "3"),
        Salvage => new(GameEvent.WorkDone, "4"),
        _ => null,
    };

    static string IdOf(string asked) => asked == Any ? "" : asked;

    static IEnumerable<Thing> Cities(Player player) => player.Own(Schema.CityOwner);
}
