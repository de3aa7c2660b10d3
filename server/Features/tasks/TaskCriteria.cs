using Common;
using Server.World;

namespace Server.Features;

/// <summary>What tasks ask for, by the numbers of their table. Some ask how things stand, the others count what happens from now on.</summary>
public static class TaskCriteria
{
    const int Build = 1, TakeField = 3, Nobility = 6, AllianceLevel = 9, AllianceState = 10, JoinAlliance = 11, FreeRegion = 12, HeroLevel = 14, Level = 15, Recruit = 16, RaiseArmy = 17,
        Train = 18, Tax = 19, HeroesOfArmy = 31, BreakWalls = 37, TradeInMarket = 38, BuyInMarket = 39, Heroes = 40, GainStar = 43, BuyForExploit = 50, OverRuins = 63;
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
            Heroes => player.Own(Schema.HeroOwner).Count,
            _ => null,
        };

        int Number(int at) => at < parts.Length && int.TryParse(parts[at], out var number) ? number : 0;
    }

    /// <summary>How much nearer something that happened brings the player.</summary>
    public static long Counts(int criteria, string info, GameEvent what, string id, long amount) => (criteria, what) switch
    {
        (TakeField, GameEvent.FieldTaken) => info.Split(':') is [var kind, var level] && (kind == Any || kind == id) && amount >= int.Parse(level) ? 1 : 0,
        (Recruit, GameEvent.WonInTavern) or (Tax, GameEvent.Taxed) or (OverRuins, GameEvent.RuinsLeft) => 1,
        (Train, GameEvent.Trained) => amount,
        (GainStar, GameEvent.StarGained) => info == Any || info == id ? 1 : 0,
        (TradeInMarket, GameEvent.Exchanged) => 1,
        (BuyInMarket, GameEvent.Bought) => id == "MarketGoods" ? amount : 0,
        (BuyForExploit, GameEvent.Bought) => id == "ShopExploit" ? amount : 0,
        _ => 0,
    };

    static IEnumerable<Thing> Cities(Player player) => player.Own(Schema.CityOwner);
}
