using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// What the levels of a player's best Command Hall, tavern and embassy bring, in his main city and in the others: the same tables stand in
/// the windows of these buildings.
/// </summary>
sealed class BuildingEffects(LocalServer server) : IFeature
{
    const int CommandHall = 5, Tavern = 6, Embassy = 7;
    const double Hour = 3600;
    const int HoursOfDay = 24;

    public void Register(Router router) => server.Events.Listen(GameEvent.Built, (player, building, _) =>
    {
        if (building == $"{CommandHall}") foreach (var hero in player.Own(Schema.HeroOwner).ToList()) HeroValues.Reckon(player, hero);
    });

    static PlainRow? Level(Player player, int building, string table, bool? inBranch = null) => GameTables.Get(BuildingKinds.Table(table, inBranch == true)).Find("Level", player.Own(Schema.CityOwner)
        .Where(city => inBranch is null || IsBranch(player, city) == inBranch).SelectMany(static city => city.Table("BuildingIndexRec").Rows)
        .Where(row => row.Int("building type") == building).Select(static row => row.Int("level")).DefaultIfEmpty().Max());

    public static bool IsBranch(Player player, Thing city) => city.Uid != player.Thing.Text("MainCityUID");

    /// <summary>Soldiers whom each hero leads besides those that his own level allows.</summary>
    public static int MoreSoldiers(Player player) => Level(player, CommandHall, "CommanderHouseDetail", inBranch: false)?.Int("HeroLeadership") ?? 0;
    /// <summary>Armies besides those that the lord's rank allows.</summary>
    public static int MoreArmies(Player player) => Math.Max(Level(player, CommandHall, "CommanderHouseDetail", inBranch: false)?.Int("Manpower") ?? 0, Level(player, CommandHall, "CommanderHouseDetail", inBranch: true)?.Int("Manpower") ?? 0);
    /// <summary>Seconds until the next letter to the city is free.</summary>
    public static long LetterPause(Player player) => (long)((Level(player, Tavern, "TavernDetail", inBranch: false)?.Float("WorldRecruitCD") ?? 0) * Hour);
    /// <summary>Seconds until the next letter to the provinces is free.</summary>
    public static long ProvincePause(Player player) => (long)((Level(player, Tavern, "TavernDetail", inBranch: true)?.Float("RegionRecruitCD") ?? HoursOfDay) * Hour);

    /// <summary>What the player's allies save him of a building's work: so many of them help, each for so many seconds.</summary>
    public static (int Helpers, int Seconds) HelpOf(Player player)
    {
        if (Level(player, Embassy, "EmbassyDetail") is not { } level || Alliances.Of(player) is not { } alliance) return (0, 0);
        var helpers = Math.Min(level.Int("HelpNumbers"), Alliances.MembersOf(player.World, alliance).Count() - 1);
        return (helpers, helpers * level.Int("HelpTimeReduce"));
    }
}
